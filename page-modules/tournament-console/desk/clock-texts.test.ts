/*
 * Runs one table of tournaments through the caption, the short text and the tile of the round
 * clock. Each row lays its own values over a Swiss tournament with a clock of 1800 seconds.
 */
import { expect, test } from 'vitest';
import { deskWith } from '#modules/tournament-console/testing/desk-with';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { installTournamentModules } from '#shared/tournament/page-modules';
import { clockCaption, clockTile, shortClock } from './clock-texts';

const SWISS = { formatConfigV2: { structure: 'swiss' } };
const LAST_TURN =
  'TIME — finish the current turn. If the first player is up, the second player gets 1 more turn.';

// Seconds are rounded up: 754.2 counts as 755, which is 12:35. `startedAt: 1` lies so far in the
// past that the 1800 seconds have long run out.
test.each([
  ['idle', {}, {}, 'Not started', 'Timer', null],
  ['paused', { pausedRemainingSec: 754.2 }, {}, 'Paused 12:35', 'Paused 12:35', 'Clock paused'],
  ['up', { startedAt: 1 }, {}, LAST_TURN, 'TIME', LAST_TURN],
  ['up', { startedAt: 1, extraTurns: 2 }, { gameType: 'MTG' }, 'TIME', 'TIME', 'Finish in 2 extra turns'],
  ['kept elsewhere', { mode: 'external' }, {}, 'Round not started', 'Timer', 'External clock'],
  ['kept elsewhere', { mode: 'external' }, { currentRound: 3 }, 'Round 3 in progress', 'Timer', 'Round 3'],
  ['kept elsewhere', { mode: 'external' }, { stage: 'elimination' }, 'Top cut', 'Timer', 'Top cut'],
])('clock %s (%j) of %j: "%s"', (_, clock, given, caption, short, tile) => {
  installTournamentModules();
  const timer = { clock: { durationSec: 1800, ...clock } };
  const { desk } = deskWith({}, sampleTournament({ ...SWISS, ...given, timer }));
  expect([clockCaption(desk), shortClock(desk)]).toEqual([caption, short]);
  // A null tile must match exactly, since an idle clock has none. Other tiles only need to contain
  // the text.
  expect(clockTile(desk)?.toString() ?? null).toEqual(tile && expect.stringContaining(tile));
});
