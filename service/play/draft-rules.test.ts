/*
 * Plays drafts between two players, ada and bea, without waiting: the clock is moved by hand, the
 * dice come from a list and the draw takes the first item. draftOf sets this up and hands out the
 * moves, the views and the results that the draft reports.
 */
import { expect, test } from 'vitest';
import type { DraftState } from '#shared/api/drafts';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import { DraftMode } from '#shared/lobby/draft-modes';
import { clock } from '../core/clock';
import { type DraftResult, startDraft } from './draft-rules';

const HEROES = ['monk', 'ninja', 'paladin', 'treant'];

function draftOf(
  mode: DraftMode,
  { rolls = [6, 1, 6, 1], collection = HEROES, rosters = [[], []] as [string[], string[]] } = {},
) {
  const time = clock();
  const results: DraftResult[] = [];
  const dice = [...rolls];
  const drafter = (id: string, brought: string[]) => ({ id, displayName: id, roster: brought, collection });
  const draft = startDraft({
    players: [drafter('ada', rosters[0]), drafter('bea', rosters[1])],
    mode,
    time,
    // When the list runs out, both players roll 1, which is a tie; a test that rolls more often
    // has to give enough numbers.
    rollDie: () => dice.shift() ?? 1,
    draw: ([first]) => first,
    onChange() {},
    onDone: (result) => results.push(result),
  });
  const view = (id = 'ada'): DraftState => draft.viewOf(id);
  return { draft, moves: draft.moves, time, results, view };
}

test("each player brings three heroes, bans one of the opponent's, and picks in the order that the dice decide", () => {
  // The first pair of rolls is a tie, the second gives ada the first ban, and the third lets bea
  // choose the order.
  const { moves, time, results, view } = draftOf(DraftMode.DRAFT, { rolls: [2, 2, 5, 3, 1, 4] });
  for (const hero of ['monk', 'ninja', 'paladin']) {
    expect(moves.bringHero('ada', hero)).toBeUndefined();
    moves.bringHero('bea', hero);
  }
  expect(view()).toMatchObject({ phase: 'BAN_ROLL', banRollResults: [{ roll: 2 }, { roll: 2 }] });
  time.advance(2 * SECOND_MS);
  expect(view()).toMatchObject({ phase: 'BAN_ROLL', banRollResults: [{ roll: 5 }, { roll: 3 }] });
  time.advance(3 * SECOND_MS);

  // The first attempt fails because ada bans first, the second because bea hasn't brought the
  // treant.
  expect(moves.ban('bea', 'monk')).toBeDefined();
  expect(moves.ban('ada', 'treant')).toBeDefined();
  moves.ban('ada', 'monk');
  moves.ban('bea', 'ninja');
  time.advance(3 * SECOND_MS);
  expect(view()).toMatchObject({ phase: 'ORDER_CHOICE', orderChoicePlayerId: 'bea' });
  moves.chooseOrder('bea', 'second');

  // Bea chose to go second, and ada's ninja has been banned.
  expect(moves.pick('bea', 'paladin')).toBeDefined();
  expect(moves.pick('ada', 'ninja')).toBeDefined();
  moves.pick('ada', 'paladin');
  moves.pick('bea', 'ninja');
  moves.lockIn('ada');
  moves.lockIn('bea');
  expect(view().phase).toBe('REVEAL');
  // The second skip comes after the end; the results below show that the draft isn't reported
  // twice.
  moves.skipReveal('bea');
  moves.skipReveal('bea');
  const three = ['monk', 'ninja', 'paladin'];
  expect(results).toEqual([
    {
      picks: { ada: 'paladin', bea: 'ninja' },
      bans: ['monk', 'ninja'],
      brought: [...three, ...three],
      firstPlayerId: 'ada',
    },
  ]);
});

test.each([DraftMode.DRAFT, DraftMode.PICK, DraftMode.RANDOM])(
  "a %s draft without any input ends by itself, with heroes from the players' collections",
  (mode) => {
    for (const collection of [HEROES, ['monk', 'ninja'], ['monk']]) {
      const { time, results } = draftOf(mode, { collection });
      // More than enough: the longest of these drafts takes 217 seconds, with 60 for the heroes,
      // 40 for two bans, 15 for the order, 60 for two picks, 30 to confirm and 12 for the rolls
      // and the reveal.
      time.advance(10 * MINUTE_MS);
      expect(results).toHaveLength(1);
      for (const hero of Object.values(results[0]?.picks ?? {})) expect(collection).toContain(hero);
    }
  },
);

test('a hero chosen in the queue is played, even if the other player still has to choose', () => {
  const { moves, time, results, view } = draftOf(DraftMode.PICK, { rosters: [['ninja'], []] });
  // Bea learns that ada has chosen, but not what.
  expect(view('bea').players[0]).toMatchObject({ hasPicked: true, pickedCharacterId: null });
  moves.bringHero('bea', 'monk');
  // Bea's choice completes both rosters; 30 seconds to confirm and 6 of reveal then fit into the
  // minute.
  time.advance(MINUTE_MS);
  expect(results).toMatchObject([{ picks: { ada: 'ninja', bea: 'monk' } }]);
});

test('a blind pick is hidden from the opponent until the reveal', () => {
  const { moves, view } = draftOf(DraftMode.PICK);
  moves.bringHero('bea', 'ninja');
  expect(view('bea').players[1]).toMatchObject({ roster: ['ninja'], hasPicked: true });
  expect(view('ada').players[1]).toMatchObject({ roster: [], pickedCharacterId: null, hasPicked: true });
  moves.bringHero('ada', 'monk');
  moves.lockIn('ada');
  moves.lockIn('bea');
  expect(view('ada')).toMatchObject({ phase: 'REVEAL', players: [{}, { pickedCharacterId: 'ninja' }] });
});

test("heroes chosen in the queue don't have to be chosen again", () => {
  const three = ['monk', 'ninja', 'paladin'];
  expect(draftOf(DraftMode.DRAFT, { rosters: [three, three] }).view().phase).toBe('BAN_ROLL');
  // A blind draft has neither bans nor an order, so it goes straight to the confirmation.
  expect(draftOf(DraftMode.PICK, { rosters: [['monk'], ['monk']] }).view().phase).toBe('CONFIRM');
});
