/*
 * Checks the pure functions behind the lobby's forms, the bracket and the clock, without any page
 * or connection. Drafts hold typed text, which becomes numbers within limits only in `settingsOf`.
 */
import { expect, test } from 'vitest';
import { matchRoomCode, tournamentCodeFromRoomCode } from '#shared/tournament/live-tournaments';
import { slugOf } from './lobby/join-tournament-form';
import { changeDraft, FIRST_DRAFT, settingsOf } from './lobby/tournament-draft';
import { bracketRounds } from './pieces/bracket-rounds';
import { typedRoundMinutes } from './pieces/round-clock-texts';

// Text that isn't a number gives null. Other values are rounded and then held between 5 and
// 10,080, so 3 is raised and 20,000 lowered.
test.each([
  ['', null],
  ['soon', null],
  ['3', 5],
  ['12.6', 13],
  ['20000', 10_080],
])('a round of "%s" minutes is set to %s', (typed, minutes) =>
  expect(typedRoundMinutes(typed)).toBe(minutes),
);

// The whole text has to fit: lower case, a code of five characters or an extra letter at the end
// gives null.
test.each([
  [matchRoomCode('AB12CD', 2, 2), 'AB12CD'],
  ['tab12cdR2M3', null],
  ['TAB12CR2M3', null],
  ['TAB12CDR2M3X', null],
])('the room code %s belongs to the tournament %s', (roomCode, code) =>
  expect(tournamentCodeFromRoomCode(roomCode)).toBe(code),
);

test.each([
  [2, ['Round 1', 'Finals']],
  [3, ['Round 1', 'Semis', 'Finals']],
  [4, ['Round 1', 'Round 2', 'Round 3', 'Round 4']],
])('the names of the rounds of a bracket with %d rounds', (count, names) => {
  // One match of the last round is enough, since the earlier rounds are named from its number.
  const last = {
    id: 'm',
    round: count,
    matchIndex: 0,
    status: 'PENDING',
    player1Id: null,
    player2Id: null,
  } as const;
  expect(bracketRounds([{ ...last, winnerId: null }]).map(({ name }) => name)).toEqual(names);
});

test('the name of a hero is converted to a slug', () => expect(slugOf(' Some  Hero ')).toBe('some-hero'));

// The rounds are enough to halve the field down to one player: 8 needs 3 and 9 already needs 4.
// Tiny or empty sizes still get 2 rounds and a top cut of 4.
test.each([
  ['8', 3, 4],
  ['9', 4, 8],
  ['64', 6, 8],
  // While typing "12".
  ['1', 2, 4],
  ['', 2, 4],
])(
  'the defaults for %s players are %i Swiss rounds and a top cut of %i',
  (maxPlayers, swissRounds, topCutSize) => {
    // Starts at 30, so each row really changes the size and new defaults are set.
    const swiss = changeDraft(FIRST_DRAFT, { format: 'SWISS_TOPCUT', maxPlayers: '30' });
    expect(settingsOf(changeDraft(swiss, { maxPlayers }))).toMatchObject({ swissRounds, topCutSize });
  },
);

test('chosen values are kept until the size changes, and each game has its own default for extra turns', () => {
  const swiss = changeDraft(FIRST_DRAFT, { format: 'SWISS_TOPCUT' });
  // The draft already has size 8, so the chosen 5 rounds survive.
  const chosen = changeDraft(changeDraft(swiss, { swissRounds: '5' }), {
    roundMinutes: '0',
    maxPlayers: '8',
  });
  expect(settingsOf(chosen)).toMatchObject({ swissRounds: 5, roundMinutes: 5 });
  expect(settingsOf(chosen)).not.toHaveProperty('extraTurns');
  const magic = changeDraft(changeDraft(chosen, { format: 'SINGLE_ELIM' }), { gameType: 'MTG' });
  expect(settingsOf(magic)).toMatchObject({ extraTurns: 5, maxPlayers: 8 });
  expect(settingsOf(magic)).not.toHaveProperty('swissRounds');
  expect(settingsOf(changeDraft(magic, { extraTurns: '15' }))).toMatchObject({ extraTurns: 10 });
});
