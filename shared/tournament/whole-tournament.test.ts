/*
 * Runs a whole tournament through the real modules, to show that the output of each stage fits the
 * next. In the Swiss rounds the standings give the pairings, the played matches give outcomes, and
 * these update `field` and `results`, from which the next standings are computed. The final
 * ranking then seeds a bracket that is played down to one winner. Pairings, and so results, depend
 * on everything before them, so the checks are mostly on totals and rules that hold for any
 * pairing.
 */
import { expect, test } from 'vitest';
import { bracketView } from './bracket/bracket-view';
import { advanceBracket, matchKey, singleElimBracket, topCutSeeds } from './bracket/elimination-bracket';
import { type Meeting, pairSwissRound } from './bracket/swiss-pairing';
import { FORMAT_PRESETS_V2 } from './formats/format-presets';
import { resolveCutSize, resolveSwissRounds } from './formats/stage-sizes';
import { matchOutcome } from './matches/match-outcome';
import type { MatchState } from './matches/match-state';
import { playGame } from './matches/play-game';
import { eliminationStandings } from './standings/elimination-standings';
import { rankStandings, type StandingsMatch, type StandingsPlayer } from './standings/swiss-standings';

const { config: format } = FORMAT_PRESETS_V2.qualifier_elim;

/**
 * Narrows the list to one that can be written to, as the test adds opponents while it plays.
 */
interface Entrant extends StandingsPlayer {
  opponents: string[];
}

/**
 * A lower number is stronger: "p1" gives 1 and beats everyone unless it leaves or draws.
 */
const strengthOf = (id: string) => Number(id.slice(1));
const entrant = (number: number): Entrant => ({
  id: `p${number}`,
  wins: 0,
  draws: 0,
  opponents: [],
});

function newMatch(stage: MatchState['stage'], player1: string, player2: string): MatchState {
  const side = (id: string) => ({ id, roster: ['x', 'y', 'z'], lockedHeroes: [], playedHeroes: [] });
  const nothing = { games: [], bans: [], firstPlayers: [], picks: [], selections: [] };
  return { format, stage, p1: side(player1), p2: side(player2), ...nothing };
}

test('37 players play Swiss rounds and a top cut, with a late entry, a drop-out, a draw and byes', () => {
  const field = Array.from({ length: 36 }, (_, index) => entrant(index + 1));
  const results: (StandingsMatch & Meeting)[] = [];
  const standings = () => rankStandings(field, results, format.tiebreakers);
  // Answers the object in `field` itself, so changes to its wins, draws and opponents show in the
  // next standings.
  const entrantOf = (id: string) => {
    const found = field.find((player) => player.id === id);
    if (!found) throw new Error(`${id} doesn't play`);
    return found;
  };
  const rounds = resolveSwissRounds(format, 37);
  expect(rounds).toBe(5);

  for (let round = 1; round <= rounds; round++) {
    // The late player has to be in the field before the standings are taken, or this round
    // wouldn't pair them.
    if (round === 2) field.push(entrant(37));
    const pairings = pairSwissRound(
      standings().map(({ id }) => id),
      results,
    );
    // Each round has 18 full tables: 36 players in the first, 37 with a bye in the second and
    // third, and 36 again once the best player has left.
    expect(pairings.filter(({ p2 }) => p2)).toHaveLength(18);

    for (const [table, { p1, p2 }] of pairings.entries()) {
      const a = entrantOf(p1);
      if (p2 === null) {
        a.wins += 1;
        results.push({ round, player1Id: p1, player2Id: null, winnerId: p1 });
        continue;
      }
      const b = entrantOf(p2);
      a.opponents.push(b.id);
      b.opponents.push(a.id);
      const isDrawn = round === 1 && table === 0;
      // In the third round the best player leaves during the match, so the opponent wins.
      const leaves = round === 3 ? [a, b].find(({ id }) => id === 'p1') : undefined;
      const stronger = strengthOf(a.id) < strengthOf(b.id) ? a : b;
      const winner = leaves ? (leaves === a ? b : a) : stronger;

      const match = playGame(newMatch('swiss', a.id, b.id), isDrawn ? null : winner.id);
      const outcome = matchOutcome(match);
      expect(outcome.status).toBe(isDrawn ? 'draw' : 'complete');
      if (outcome.status === 'complete') {
        // The win goes to whoever the match rules name, not to the `winner` chosen above, so a
        // wrong outcome would reach the standings.
        entrantOf(outcome.winnerId).wins += 1;
      } else {
        a.draws += 1;
        b.draws += 1;
      }
      results.push({
        round,
        player1Id: a.id,
        player2Id: b.id,
        winnerId: outcome.status === 'complete' ? outcome.winnerId : null,
        isDraw: outcome.status === 'draw',
        games: match.games.map(({ p1Hp, p2Hp }) => ({
          player1HealthRemaining: p1Hp,
          player2HealthRemaining: p2Hp,
        })),
      });
      // Points aren't computed for players who have left, so they are stored here; without them,
      // former opponents would lose this part of their Buchholz score. The match just lost is
      // already settled and adds nothing.
      if (leaves) Object.assign(leaves, { dropped: true, matchPoints: 3 * leaves.wins + leaves.draws });
    }
  }

  const ranked = standings();
  expect(ranked.map(({ rank }) => rank)).toEqual(Array.from({ length: 36 }, (_, index) => index + 1));
  expect(ranked.some(({ id }) => id === 'p1')).toBe(false);
  const byes = results.filter(({ player2Id }) => !player2Id);
  expect(byes).toHaveLength(2);
  // The player who left has no row, so the sum starts with their stored points.
  const points = ranked.reduce((sum, { matchPoints }) => sum + matchPoints, entrantOf('p1').matchPoints ?? 0);
  // Each result hands out 3 points, byes included, except the one draw with 1 + 1 = 2. With 5 × 18
  // matches and 2 byes that is 3 × 92 − 1 = 275.
  expect(points).toBe(3 * results.length - 1);
  // Each meeting is listed once from either side, so a repeated pair would mean that two players
  // met twice.
  const met = field.flatMap(({ id, opponents }) => opponents.map((other) => `${id} ${other}`));
  expect(new Set(met).size).toBe(met.length);

  const cutSize = resolveCutSize(format, ranked.length) ?? 0;
  const seeds = topCutSeeds(
    ranked.map(({ id }) => ({ playerId: id })),
    cutSize,
  );
  expect(seeds).toHaveLength(8);

  let bracket = singleElimBracket(seeds);
  for (const title of ['Quarterfinal', 'Semifinal', 'Final']) {
    const view = bracketView(bracket, { players: {}, matches: {}, gamesPerMatch: 1 });
    expect(view.header).toMatchObject({ roundLabel: title, tablesReported: 0 });
    // The last round in the bracket is the one to play now; `advanceBracket` adds the next one
    // from its winners.
    const round = bracket.rounds.length - 1;
    const winners = (bracket.rounds[round] ?? []).map(({ slot, p1, p2 }) => {
      if (!p1 || !p2) throw new Error('nobody sits out a full bracket');
      // A draw can't decide an elimination match, so the same match goes on with another game,
      // which settles it.
      const drawn = playGame(newMatch('elimination', p1, p2), null);
      expect(matchOutcome(drawn)).toEqual({ status: 'replay' });
      const winnerId = strengthOf(p1) < strengthOf(p2) ? p1 : p2;
      expect(matchOutcome(playGame(drawn, winnerId))).toEqual({ status: 'complete', winnerId });
      return [matchKey(round, slot), winnerId];
    });
    bracket = advanceBracket(bracket, Object.fromEntries(winners));
  }

  const final = eliminationStandings(
    bracket,
    seeds.map((playerId) => ({ playerId })),
  );
  // The two losers of the semifinals share place 3, and the four of the quarterfinals place 5.
  expect(final.map(({ place }) => place)).toEqual([1, 2, 3, 3, 5, 5, 5, 5]);
  // The stronger player wins each bracket match, so the lowest number among the seeds must come
  // first, whatever their seeding.
  const strongest = seeds.toSorted((a, b) => strengthOf(a) - strengthOf(b))[0];
  expect(final[0]?.playerId).toBe(strongest);
});
