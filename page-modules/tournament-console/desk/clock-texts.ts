import { library } from '#modules/kit/frame/libraries';
import type { Content } from '#modules/kit/pieces/button';
import { stat } from '#modules/kit/pieces/stat';
import { formatTimer } from '#shared/lib/clock-times';
import type { Markup } from '#shared/lib/markup';
import { clockOf, runningTime } from './clock';
import type { Desk } from './desk';

const EQUAL_TURNS =
  'TIME — finish the current turn. If the first player is up, the second player gets 1 more turn.';

/** Tells the players what to do when time is called: `head` replaces the clock, `detail` stands next to it. */
export function timeCalledTexts({ tournament }: Desk): { head: string; detail: string } {
  const { gameType, timer } = tournament;
  const { extraTurnsRuleFor, extraTurnsLabel } = library('roundClock');
  const rule = timer.extraTurnsRule ?? extraTurnsRuleFor?.(gameType, timer.clock.extraTurns);
  if (rule?.kind === 'equal_turns') return { head: EQUAL_TURNS, detail: '' };
  return { head: 'TIME', detail: (rule && extraTurnsLabel?.(rule)) || timer.extraTurnsLabel };
}

/** Progress of a tournament with an external clock. */
export function progressText({ tournament }: Desk): string {
  const { stage, currentRound, formatConfigV2 } = tournament;
  if (stage === 'elimination' && formatConfigV2.structure !== 'single_elim') return 'Top cut';
  return currentRound > 0 ? `Round ${currentRound} in progress` : 'Round not started';
}

export function clockCaption(desk: Desk): Content {
  const { state, remainingSec } = clockOf(desk);
  if (state === 'running') return runningTime();
  if (state === 'paused') return `Paused ${formatTimer(remainingSec)}`;
  if (state === 'time') return timeCalledTexts(desk).head;
  return state === 'external' ? progressText(desk) : 'Not started';
}

/** A shorter `clockCaption`. */
export function shortClock(desk: Desk): Content {
  const { state } = clockOf(desk);
  if (state === 'running' || state === 'paused') return clockCaption(desk);
  return state === 'time' ? 'TIME' : 'Timer';
}

const TILE_LABELS = {
  running: 'Round in progress',
  paused: 'Clock paused',
  time: 'Time called',
  external: 'External clock',
};

/** The round clock as a tile in a row of figures; null before it has been started. */
export function clockTile(desk: Desk): Markup | null {
  const { state } = clockOf(desk);
  if (state === 'idle') return null;
  return stat({
    value: clockCaption(desk),
    label: TILE_LABELS[state],
    hint: state === 'time' && timeCalledTexts(desk).detail,
    accent: state === 'time' ? 'gold' : 'cyan',
    icon: 'clock',
  });
}
