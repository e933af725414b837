/*
 * Checks who may act in each phase of a draft, what they can choose from and how many heroes they
 * may bring. Two helpers build a complete state for the players `ada` and `bea`, and the tests
 * override only the fields that matter to them.
 */
import { expect, test } from 'vitest';
import type { DraftPlayer, DraftState } from '#shared/api/drafts';
import type { DraftPhase } from './draft-phases';
import { draftChoices, isDraftTurn, rosterLimit } from './draft-turns';

/**
 * `fields` is spread last, so an override replaces the whole field: a given roster isn't merged
 * with the three default heroes.
 */
const player = (id: string, fields: Partial<DraftPlayer> = {}): DraftPlayer => ({
  id,
  displayName: id,
  roster: ['monk', 'ninja', 'paladin'],
  collection: ['monk', 'ninja', 'paladin', 'treant', 'pyromancer'],
  bannedCharacterId: null,
  pickedCharacterId: null,
  confirmed: false,
  ...fields,
});

/**
 * `ada` has a full roster and bans first; `bea` has one hero and chooses the order. The picker
 * index counts from 0, so index 1 of `pickOrder` makes it `ada`'s turn to pick.
 */
const draft = (phase: DraftPhase, fields: Partial<DraftState> = {}): DraftState => ({
  phase,
  selectionMode: 'draft',
  players: [player('ada', { bannedCharacterId: 'ninja' }), player('bea', { roster: ['treant'] })],
  banFirstPlayerId: 'ada',
  orderChoicePlayerId: 'bea',
  pickOrder: ['bea', 'ada'],
  currentPickerIndex: 1,
  bannedCharacterIds: ['ninja', 'treant'],
  banRollResults: [],
  orderRollResults: [],
  timerEndsAt: null,
  decks: {},
  ...fields,
});

// The booleans stand for `ada` and `bea`. In `ROSTER_SELECT`, 3 heroes reach the limit of 3, but 1
// doesn't. Random picks aren't made in turn, so both players can act until they have picked.
test.each<[DraftState, boolean, boolean]>([
  [draft('WAITING'), false, false],
  [draft('ROSTER_SELECT'), false, true],
  [draft('BAN_PHASE'), true, false],
  [draft('ORDER_CHOICE'), false, true],
  [draft('PICK_PHASE'), true, false],
  [draft('PICK_PHASE', { selectionMode: 'random' }), true, true],
  [draft('CONFIRM'), true, true],
  [draft('REVEAL'), false, false],
])('who can act in $phase of a $selectionMode draft', (state, isAdasTurn, isBeasTurn) => {
  expect(isDraftTurn(state, 'ada')).toBe(isAdasTurn);
  expect(isDraftTurn(state, 'bea')).toBe(isBeasTurn);
  expect(isDraftTurn(state, 'stranger')).toBe(false);
});

test('the choices depend on the phase', () => {
  expect(draftChoices(draft('ROSTER_SELECT'), 'ada')).toEqual(['treant', 'pyromancer']);
  // Bans are chosen from the rival's roster, here `bea`'s only hero.
  expect(draftChoices(draft('BAN_PHASE'), 'ada')).toEqual(['treant']);
  expect(draftChoices(draft('PICK_PHASE'), 'ada')).toEqual(['monk', 'paladin']);
  // Random picks come from `offers`, which this state lacks, so the list is empty instead of
  // falling back to the roster.
  expect(draftChoices(draft('PICK_PHASE', { selectionMode: 'random' }), 'ada')).toEqual([]);
  // `CONFIRM` starts from the whole collection of five and removes the banned `ninja` and
  // `treant`.
  expect(draftChoices(draft('CONFIRM'), 'ada')).toEqual(['monk', 'paladin', 'pyromancer']);
  expect(draftChoices(draft('BAN_PHASE'), 'stranger')).toEqual([]);
});

test("decks are picked in turn, even if the lobby's settings still say random heroes", () => {
  const ofDecks = draft('PICK_PHASE', { selectionMode: 'random', itemKind: 'deck' });
  expect([isDraftTurn(ofDecks, 'ada'), isDraftTurn(ofDecks, 'bea')]).toEqual([true, false]);
  expect(draftChoices(ofDecks, 'ada')).toEqual(['monk', 'paladin']);
});

test("players can't bring more heroes than they own", () => {
  // The smaller of the mode's count and the collection counts: min(3, 2) = 2, then min(1, 2) = 1
  // and min(1, 0) = 0.
  expect(rosterLimit({ selectionMode: 'draft' }, { collection: ['monk', 'ninja'] })).toBe(2);
  expect(rosterLimit({ selectionMode: 'pick' }, { collection: ['monk', 'ninja'] })).toBe(1);
  expect(rosterLimit({ selectionMode: 'random' }, { collection: [] })).toBe(0);
});
