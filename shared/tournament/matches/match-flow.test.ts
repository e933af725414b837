/*
 * Plays matches through `applyStep` and checks the steps, turns, refusals, available heroes and
 * outcomes that result. Most states are built by replaying actions from an empty match, so a setup
 * that breaks a rule fails at once. By default `ann` is player 1 with heroes a1 to a3, and `bob`
 * is player 2 with b1 to b3. The last test replaces the chosen examples with generated formats,
 * rosters and results.
 */
import { describe, expect, test } from 'vitest';
import { fc } from '#shared/lib/testing/luck';
import type { FormatConfigV2, FormatPresetId } from '#shared/tournament/formats/format-config';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import { normalizeFormatConfig } from '#shared/tournament/formats/format-v1';
import { legalHeroes } from './legal-heroes';
import { applyStep, type MatchAction } from './match-actions';
import { matchOutcome } from './match-outcome';
import type { MatchSide, MatchState } from './match-state';
import { phaseOf, whoseTurn } from './match-steps';
import { playGame } from './play-game';

const side = (id: string, roster: string[]): MatchSide => ({
  id,
  roster,
  lockedHeroes: [],
  playedHeroes: [],
});

/**
 * Starts in the Swiss stage, where a draw can end the match; tests of the elimination stage
 * override it.
 */
function matchOf(format: Partial<FormatConfigV2>, changes: Partial<MatchState> = {}): MatchState {
  return {
    format,
    stage: 'swiss',
    p1: side('ann', ['a1', 'a2', 'a3']),
    p2: side('bob', ['b1', 'b2', 'b3']),
    games: [],
    bans: [],
    firstPlayers: [],
    picks: [],
    selections: [],
    ...changes,
  };
}

const preset = (id: FormatPresetId, changes: Partial<FormatConfigV2> = {}) => ({
  ...FORMAT_PRESETS_V2[id].config,
  ...changes,
});

/** The match after these actions, all of which must be allowed. */
function play(match: MatchState, ...actions: MatchAction[]): MatchState {
  return actions.reduce((state, action) => {
    const answer = applyStep(state, action);
    if (!answer.ok) throw new Error(`${JSON.stringify(action)}: ${answer.error}`);
    return answer.state;
  }, match);
}

/**
 * Takes any object, so that tests can send actions which the type forbids, such as a health of
 * "12" as text.
 */
function refusal(match: MatchState, action: object): string | null {
  const answer = applyStep(match, action as MatchAction);
  return answer.ok ? null : answer.error;
}

const turn = (match: MatchState) => [phaseOf(match), whoseTurn(match)];

const roll: MatchAction = { type: 'ban_roll', by: 'ann' };
const ban = (by: string, hero: string): MatchAction => ({ type: 'ban', by, hero });
const goFirst = (by: string, game = 1): MatchAction => ({ type: 'first_player', by, choice: 'first', game });
const pick = (by: string, hero: string, game = 1): MatchAction => ({ type: 'pick', by, hero, game });
const select = (by: string, hero: string, game = 1): MatchAction => ({ type: 'select', by, hero, game });
const win = (winnerId: string, game = 1) => ({ type: 'report_game' as const, game, winnerId });
const draw = (game = 1) => ({ type: 'report_game' as const, game, isDraw: true });

/**
 * The bans leave `ann` with a2 and a3 and `bob` with b2 and b3. As `bob` goes first, his pick has
 * to come first.
 */
const rankedSetup = [
  roll,
  ban('ann', 'b1'),
  ban('bob', 'a1'),
  goFirst('bob'),
  pick('bob', 'b2'),
  pick('ann', 'a2'),
];

test('a ranked match goes from the ban roll through all steps to its result', () => {
  // Each entry is the state before one action: index 0 has no actions yet, and index 6 has the
  // full setup. The win only adds that seventh state and isn't played here.
  const phases = [...rankedSetup, win('ann')].map((_, done) =>
    turn(play(matchOf(preset('b3b1_ranked')), ...rankedSetup.slice(0, done))),
  );
  expect(phases).toEqual([
    ['ban_roll', 'both'],
    ['ban', 'ann'],
    ['ban', 'bob'],
    ['first_player', 'both'],
    ['pick', 'bob'],
    ['pick', 'ann'],
    ['active', null],
  ]);
  const over = play(matchOf(preset('b3b1_ranked')), ...rankedSetup, win('ann'));
  expect(turn(over)).toEqual(['complete', null]);
  expect(matchOutcome(over)).toEqual({ status: 'complete', winnerId: 'ann' });
  expect(over).toMatchObject({ firstPlayerRollWinner: 'bob', firstChoice: 'first', banOrderChoice: 'first' });
  expect(over.games).toEqual([
    {
      n: 1,
      winnerId: 'ann',
      isDraw: false,
      p1Hero: 'a2',
      p2Hero: 'b2',
      p1Hp: null,
      p2Hp: null,
      timeCalled: false,
    },
  ]);
  expect(refusal(over, draw(2))).toBe('Match is already complete');
});

test('a player who lets the opponent start bans second and picks second', () => {
  const format = preset('b3b1_ranked', { ban: 2 });
  const rolled = play(matchOf(format), { type: 'ban_roll', by: 'ann', choice: 'second' });
  const bans = [ban('bob', 'a1'), ban('ann', 'b1'), ban('bob', 'a2'), ban('ann', 'b2')];
  // The turn is read before each ban. With two bans each, the turns alternate, starting with the
  // player who didn't roll.
  expect(bans.map((_, done) => whoseTurn(play(rolled, ...bans.slice(0, done))))).toEqual([
    'bob',
    'ann',
    'bob',
    'ann',
  ]);
  const banned = play(rolled, ...bans, { type: 'first_player', by: 'ann', choice: 'second', game: 1 });
  expect(turn(banned)).toEqual(['pick', 'bob']);
  expect(legalHeroes(banned, 'ann')).toEqual(['a3']);
});

describe('refused actions', () => {
  const start = matchOf(preset('b3b1_ranked'));
  const started = (...actions: MatchAction[]) => play(start, ...actions);
  const picking = started(...rankedSetup.slice(0, 4));
  const active = started(...rankedSetup);
  // This format has no bans and uses selections, which gives a state where one player has selected
  // and the other hasn't.
  const hidden = play(matchOf(preset('lockout')), goFirst('ann'), select('ann', 'a1'));

  // Where an action breaks two rules, the row fixes which reason comes first: a report for game 2
  // before the setup is done complains about the number, not the steps.
  test.each([
    [start, { ...roll, by: 'eve' }, 'Player not in this match'],
    [start, { ...roll, choice: 'third' }, 'choice must be "first" or "second"'],
    [start, pick('ann', 'a1'), 'Expected step "ban_roll", got "pick"'],
    [start, win('ann'), 'Pre-game steps are not complete for this game'],
    [start, win('ann', 2), 'Wrong game number'],
    [started(roll), ban('eve', 'b1'), 'Player not in this match'],
    [started(roll), ban('bob', 'a1'), 'It is not your turn to ban'],
    [started(roll), ban('ann', 'a1'), "You may only ban a hero from the opponent's roster"],
    [picking, pick('ann', 'a2'), 'It is not your turn to pick'],
    [picking, pick('bob', 'b1'), 'That hero is not available to pick'],
    [picking, pick('bob', 'b2', 2), 'Wrong game number'],
    [hidden, select('ann', 'a2'), 'You have already selected for this game'],
    [hidden, select('bob', 'a2'), 'That hero is not available to select'],
    [hidden, select('eve', 'a2'), 'Player not in this match'],
    [active, win('eve'), 'winnerId must be one of the two players, unless isDraw'],
    [active, { ...win('ann'), p1Hp: '12' }, 'Invalid health'],
    [active, { type: 'active' }, 'The game is being played: only its result can be reported'],
  ])('%#: %j', (match, action, error) => {
    expect(refusal(match, action)).toBe(error);
  });

  test('a hero can only be banned once', () => {
    // After one ban each it is the turn of `ann` again, with a ban left, so only the repeated hero
    // can be the reason for refusal.
    const banned = play(matchOf(preset('b3b1_ranked', { ban: 2 })), roll, ban('ann', 'b1'), ban('bob', 'a1'));
    expect(refusal(banned, ban('ann', 'b1'))).toBe('That hero is already banned');
  });
});

test('reported health is limited to possible values', () => {
  const report = { ...win('ann'), p1Hp: 1200, p2Hp: -3.5, timeCalled: true };
  // An open format has no steps before the game, so the heroes come from the report. The name
  // isn't checked against the roster, and a missing one is stored as null.
  const over = play(matchOf({ heroRule: 'open' }), { ...report, p1Hero: 'their-own' });
  expect(over.games[0]).toMatchObject({
    p1Hp: 999,
    p2Hp: 0,
    timeCalled: true,
    p1Hero: 'their-own',
    p2Hero: null,
  });
});

test('in a best of 3 the loser chooses who starts, and each player can win only once with a hero', () => {
  const format = preset('b3b1_bo3_league');
  const second = play(matchOf(format), ...rankedSetup, win('ann'));
  expect(turn(second)).toEqual(['first_player', 'bob']);
  expect(refusal(second, goFirst('ann', 2))).toBe('It is not your turn to choose');
  // a1 is banned and a2 has won game 1. `bob` lost with b2 and may use it again; the bans still
  // apply in game 2.
  expect(legalHeroes(second, 'ann')).toEqual(['a3']);
  expect(legalHeroes(second, 'bob')).toEqual(['b2', 'b3']);

  const third = play(second, goFirst('bob', 2), pick('bob', 'b2', 2), pick('ann', 'a3', 2), win('bob', 2));
  expect(matchOutcome(third)).toEqual({ status: 'pending' });
  const drawn = play(third, goFirst('ann', 3), pick('ann', 'a3', 3), pick('bob', 'b3', 3), draw(3));
  // The draw leaves the score at 1 to 1, so another game follows, and `ann`, who lost game 2,
  // keeps the choice.
  expect(turn(drawn)).toEqual(['game_setup', 'ann']);
});

test('a drawn game is replayed in the elimination stage', () => {
  const format = preset('single_hero');
  const swiss = play(matchOf(format), goFirst('ann'), draw());
  expect(matchOutcome(swiss)).toEqual({ status: 'draw' });
  expect(refusal(swiss, goFirst('ann', 2))).toBe('Match is already complete');

  const cut = play(matchOf(format, { stage: 'elimination' }), goFirst('bob'), draw());
  // After a draw the phase has its own name, but the next action is still `first_player`, as the
  // following statement shows. The player who chose before game 1 chooses again.
  expect(turn(cut)).toEqual(['game_setup', 'bob']);
  expect(matchOutcome(play(cut, goFirst('bob', 2), win('ann', 2)))).toEqual({
    status: 'complete',
    winnerId: 'ann',
  });
});

test('a best of 3 ends as a draw after five drawn games', () => {
  const games = [1, 2, 3, 4, 5].map(draw);
  const match = matchOf({ heroRule: 'open', gamesPerMatch: 3 });
  // Each entry is the status after one more drawn game: four still lead to a replay, and the fifth
  // ends the match.
  const statuses = games.map((_, index) => matchOutcome(play(match, ...games.slice(0, index + 1))).status);
  expect(statuses).toEqual(['replay', 'replay', 'replay', 'replay', 'draw']);
});

test('tournaments with an old format keep the old steps', () => {
  const format = normalizeFormatConfig({ preset: 'bring3ban1' });
  const banned = play(
    matchOf(format, { stage: 'elimination' }),
    { type: 'ban_roll', by: 'ann', choice: 'second' },
    ban('ann', 'b1'),
    ban('bob', 'a1'),
  );
  // The choice of "second" is accepted but has no effect: `ann` bans first all the same, or `play`
  // would have thrown.
  expect(banned.banOrderChoice).toBeUndefined();
  expect(turn(banned)).toEqual(['active', null]);

  // Nobody has chosen who starts, so the loser picks first or, after a draw, player 1.
  const drawn = play(banned, { ...draw(), p1Hero: 'a2' });
  expect(whoseTurn(drawn)).toBe('ann');
  // Game 1 started without picks, but the replay takes them, from one player after the other.
  expect(whoseTurn(play(drawn, pick('ann', 'a2', 2)))).toBe('bob');
});

describe('available heroes', () => {
  // The two lists differ so that one side serves two rules: lockout sees only a1 gone, while
  // play_all sees the whole roster played.
  const lockedAnn = {
    p1: { ...side('ann', ['a1', 'a2']), lockedHeroes: ['a1'], playedHeroes: ['a1', 'a2'] },
  };
  const bothLocked = { p1: { ...side('ann', ['a1', 'a2']), lockedHeroes: ['a1', 'a2'] } };
  const onePlayed = { p1: { ...side('ann', ['a1', 'a2']), playedHeroes: ['a2'] } };
  // `ann` has played a2 and won with a1. Under play_all, a1 is all that is left, so the rule about
  // distinct winners is skipped; under lockout nothing is locked, so that rule removes a1 and
  // leaves a2.
  const lastOneWon = {
    ...onePlayed,
    games: play(matchOf({ heroRule: 'open', gamesPerMatch: 3 }), {
      ...win('ann'),
      p1Hero: 'a1',
    }).games,
  };
  const distinct = { gamesPerMatch: 3, bo3DistinctWinners: true } as const;

  test.each<[string, Partial<FormatConfigV2>, Partial<MatchState>, string[]]>([
    ['locked heroes stay out', { heroRule: 'lockout' }, lockedAnn, ['a2']],
    ['all of them are free when all are locked', { heroRule: 'lockout' }, bothLocked, ['a1', 'a2']],
    ['played heroes stay out', { heroRule: 'play_all' }, onePlayed, ['a1']],
    ['all of them are free when all were played', { heroRule: 'play_all' }, lockedAnn, ['a1', 'a2']],
    ['the only hero left may win again', { heroRule: 'play_all', ...distinct }, lastOneWon, ['a1']],
    ['winners stay out while others are left', { heroRule: 'lockout', ...distinct }, lastOneWon, ['a2']],
  ])('%s', (_, format, changes, heroes) => {
    expect(legalHeroes(matchOf(format, changes), 'ann')).toEqual(heroes);
  });
});

test('every match can be played to its end, whatever the format and the choices', () => {
  // At least two heroes, so that one ban can't empty a roster.
  const heroes = fc.uniqueArray(fc.constantFrom('w', 'x', 'y', 'z'), { minLength: 2 });
  // `chain` draws the locks from this player's own roster. They can cover all of it, which is the
  // case where a restriction has to be skipped.
  const player = (id: string) =>
    heroes.chain((roster) =>
      fc.record({
        id: fc.constant(id),
        roster: fc.constant(roster),
        lockedHeroes: fc.subarray(roster),
        playedHeroes: fc.subarray(roster),
      }),
    );
  const format = fc.record({
    heroRule: fc.constantFrom('single', 'bring_ban', 'lockout', 'play_all', 'open'),
    ban: fc.constant(1),
    pickReveal: fc.constantFrom('sequential', 'hidden'),
    gamesPerMatch: fc.constantFrom(1, 3),
    bo3DistinctWinners: fc.boolean(),
    legacySkipFirstPlayer: fc.boolean(),
    legacyBanOrder: fc.boolean(),
  });
  const stage = fc.constantFrom('swiss', 'elimination');
  const winners = fc.array(fc.constantFrom(null, 'ann', 'bob'), { maxLength: 6 });
  fc.assert(
    fc.property(
      format,
      stage,
      player('ann'),
      player('bob'),
      winners,
      fc.infiniteStream(fc.nat()),
      (...given) => {
        const [rules, ofStage, p1, p2, results, luck] = given;
        let match = matchOf(rules, { stage: ofStage, p1, p2 });
        // Up to six generated results may leave the match open, for example after draws in the
        // elimination stage. Two more wins settle even a best of 3.
        for (const winner of [...results, 'ann', 'ann']) {
          if (phaseOf(match) === 'complete') break;
          // The remainder turns any generated number into a valid index, provided that there is at
          // least one option.
          match = playGame(match, winner, (options) => options[luck.next().value % options.length]);
        }
        expect(phaseOf(match)).toBe('complete');
      },
    ),
  );
});
