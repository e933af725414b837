/*
 * Drives a tournament from round to round by changing its `Run` in place. `beginRounds` lays out
 * matches without players for the rounds to come, and `pairRound` fills in one round at a time,
 * from the Swiss standings or from the bracket. `decide` books each result and, once no match of
 * the round is open, calls `pairRound` again or ends the tournament. Pairing can itself decide
 * matches of absent players, so one call of `decide` may run through several rounds.
 */
import type { LiveMatch } from '#shared/api/live-tournament-events';
import { clamp } from '#shared/lib/numbers';
import { advanceBracket, matchKey, singleElimBracket } from '#shared/tournament/bracket/elimination-bracket';
import type { Pairing } from '#shared/tournament/bracket/groups';
import { pairSwissRound } from '#shared/tournament/bracket/swiss-pairing';
import { recommendedSwissRounds } from '#shared/tournament/formats/stage-sizes';
import { rankStandings } from '#shared/tournament/standings/swiss-standings';
import { entrantOf, freshClock, isPlayerOf, opponentIn, type Run } from './run';

const SWISS_ROUNDS_MAX = 10;
const TOP_CUT_USUAL = 4;

/** Pairings and results of a live tournament. */

function openMatch(round: number, matchIndex: number, { p1, p2 }: Pairing<string | null>): LiveMatch {
  // Exactly one known player makes a bye; with none, the match is a pending one of a later round.
  // The lone player moves to the first seat and wins at once: p1 null and p2 'x' give player1Id
  // 'x', player2Id null and winnerId 'x'.
  const isBye = (p1 === null) !== (p2 === null);
  return {
    id: `R${round}M${matchIndex + 1}`,
    round,
    matchIndex,
    status: isBye ? 'BYE' : 'PENDING',
    player1Id: p1 ?? p2,
    player2Id: p1 && p2,
    winnerId: isBye ? (p1 ?? p2) : null,
  };
}

/** The matches of a round whose players aren't known yet. */
const roundToCome = (round: number, count: number) =>
  Array.from({ length: count }, (_, index) => openMatch(round, index, { p1: null, p2: null }));

/** All rounds of a bracket for `size` players, still without players. */
function bracketToCome(firstRound: number, size: number): LiveMatch[] {
  // The size must be a power of two for the halves to stay whole: 8 gives rounds of 4, 2 and 1
  // matches, and size 1 ends the recursion.
  return size < 2 ? [] : [...roundToCome(firstRound, size / 2), ...bracketToCome(firstRound + 1, size / 2)];
}

/** The ids of the players who haven't left, ranked best first. */
function ranked(run: Run): string[] {
  const played = run.matches.flatMap(({ player1Id, player2Id, winnerId, round }) =>
    player1Id && winnerId ? [{ player1Id, player2Id, winnerId, round }] : [],
  );
  // A bye gives no opponent: `opponentIn` returns an empty text for it, which turns into an empty
  // list and vanishes in `flatMap`.
  const rows = rankStandings(
    run.entrants.map(({ player: { id }, wins, hasLeft }) => ({
      id,
      wins,
      draws: 0,
      dropped: hasLeft,
      opponents: run.matches.flatMap((match) => (isPlayerOf(match, id) && opponentIn(match, id)) || []),
    })),
    played,
    ['median_buchholz', 'buchholz', 'h2h'],
  );
  return rows.map(({ id }) => id);
}

const meetingsOf = ({ matches }: Run) =>
  matches.flatMap(({ round, player1Id, player2Id }) => (player1Id ? [{ round, player1Id, player2Id }] : []));

function beginCut(run: Run): void {
  const { settings, swissRounds, entrants } = run;
  const isTopCut = settings.format === 'SWISS_TOPCUT';
  const players = isTopCut ? ranked(run) : entrants.map(({ player }) => player.id);
  // Players who left during the Swiss rounds are no longer in `players`, so the cut can be smaller
  // than planned: with a wanted size of 8 and 6 players remaining, 4 go through.
  const places = isTopCut ? Math.min(settings.topCutSize ?? TOP_CUT_USUAL, players.length) : players.length;
  // Cut a Swiss field to a power of two, so that the bracket needs no byes.
  const through = players.slice(0, isTopCut ? 2 ** Math.floor(Math.log2(places)) : places);
  run.stage = 'TOP_CUT';
  run.cut = singleElimBracket(through);
  // The bracket laid out at the start is replaced, since its size may have changed. In a single
  // elimination `swissRounds` is 0, so no earlier match is kept.
  run.matches = [
    ...run.matches.filter(({ round }) => round <= swissRounds),
    ...bracketToCome(swissRounds + 1, run.cut.size),
  ];
  for (const entrant of entrants) entrant.isEliminated = !through.includes(entrant.player.id);
}

function pairingsOf(run: Run): readonly Pairing<string | null>[] {
  const { currentRound, swissRounds } = run;
  if (currentRound <= swissRounds) return pairSwissRound(ranked(run), meetingsOf(run));
  if (run.cut) {
    const before = run.cut.rounds.length - 1;
    // The bracket counts its own rounds from 0, while the run counts on after the Swiss stage.
    // With 2 Swiss rounds, pairing round 4 takes the winners of round 3 under bracket round 0.
    // Byes have a winner too and so move on.
    const winners = run.matches.flatMap(({ round, matchIndex, winnerId }) =>
      round === currentRound - 1 && winnerId ? [[matchKey(before, matchIndex), winnerId]] : [],
    );
    run.cut = advanceBracket(run.cut, Object.fromEntries(winners));
  } else beginCut(run);
  return run.cut?.rounds.at(-1) ?? [];
}

function pairRound(run: Run): void {
  run.currentRound += 1;
  const paired = pairingsOf(run).map((pairing, index) => openMatch(run.currentRound, index, pairing));
  // `pairingsOf` must have run before this, because `beginCut` may have replaced `run.matches`.
  // Later rounds are kept, as `decide` needs them to tell that the tournament goes on.
  run.matches = [
    ...run.matches.filter(({ round }) => round < run.currentRound),
    ...paired,
    ...run.matches.filter(({ round }) => round > run.currentRound),
  ];
  run.status = 'BRACKET_SHOW';
  run.clock = freshClock(run.settings);
  // In the Swiss stage a bye counts as a win without passing through `decide`, so it is added
  // here.
  for (const { player1Id, winnerId } of paired) {
    const resting = run.stage === 'SWISS' && winnerId === player1Id && entrantOf(run, winnerId);
    if (resting) resting.wins += 1;
  }
  // This comes last because it may decide the round's last open match, and `decide` then pairs the
  // next round from within this loop.
  for (const match of paired) awardIfLeft(run, match);
}

/** Gives the win to the opponent of a player who has left. */
export function awardIfLeft(run: Run, match: LiveMatch): void {
  const gone = [match.player1Id, match.player2Id].find((id) => entrantOf(run, id)?.hasLeft);
  // If both players have left, the first counts as gone and the second wins, so the bracket still
  // moves on.
  if (gone && match.player2Id && match.status !== 'COMPLETED') decide(run, match, opponentIn(match, gone));
}

/** Creates the matches of all rounds and pairs the first one. */
export function beginRounds(run: Run): void {
  const { settings, entrants } = run;
  const { length } = entrants;
  if (settings.format === 'SWISS_TOPCUT') {
    const wanted = settings.swissRounds ?? recommendedSwissRounds(length);
    run.swissRounds = clamp(Math.trunc(wanted), 1, SWISS_ROUNDS_MAX);
    // Same rounding as in `beginCut`: 7 players and a wanted cut of 8 give 4. A single elimination
    // skips this block and gets its matches from `beginCut` in the first `pairRound`.
    const cutSize = 2 ** Math.floor(Math.log2(Math.min(settings.topCutSize ?? TOP_CUT_USUAL, length)));
    const swiss = Array.from({ length: run.swissRounds }, (_, index) =>
      roundToCome(index + 1, Math.ceil(length / 2)),
    );
    run.matches = [...swiss.flat(), ...bracketToCome(run.swissRounds + 1, cutSize)];
  }
  pairRound(run);
}

/** Undoes `decide` for a match. Only possible until the next round is paired. */
export function reopen(run: Run, match: LiveMatch): void {
  const { id, winnerId, player1Id, player2Id, player1CharacterId = '', player2CharacterId = '' } = match;
  const winner = entrantOf(run, winnerId);
  const loser = entrantOf(run, opponentIn(match, winnerId ?? ''));
  if (winner) winner.wins -= 1;
  if (loser) Object.assign(loser, { losses: loser.losses - 1, isEliminated: false });
  // An entry in `approvals` makes the match active again, and both players count as ready with the
  // heroes they had.
  const heroes = [
    [player1Id ?? '', player1CharacterId],
    [player2Id ?? '', player2CharacterId],
  ] as const;
  run.approvals.set(id, new Map(heroes));
  Object.assign(match, { status: 'ACTIVE', winnerId: null });
  run.status = 'MATCH_ACTIVE';
}

/**
 * Records the winner and, after the last match of a round, pairs the next one or ends the tournament. Returns true if
 * the round is over.
 */
export function decide(run: Run, match: LiveMatch, winnerId: string): boolean {
  const winner = entrantOf(run, winnerId);
  const loser = entrantOf(run, opponentIn(match, winnerId));
  // Call this once per match, as a second call would add the win and the loss again; `reopen`
  // takes them back first.
  Object.assign(match, { status: 'COMPLETED', winnerId, pendingResult: undefined });
  run.approvals.delete(match.id);
  run.liveStates.delete(match.id);
  for (const id of [match.player1Id, match.player2Id]) run.unseen.delete(id ?? '');
  if (winner) winner.wins += 1;
  if (loser) loser.losses += 1;
  if (loser && run.stage === 'TOP_CUT') loser.isEliminated = true;

  const isOpen = ({ round, winnerId: decided }: LiveMatch) => round === run.currentRound && !decided;
  if (run.matches.some(isOpen)) return false;
  // No match of a later round exists, so this round was the final one.
  const isLast = run.matches.every(({ round }) => round <= run.currentRound);
  // With fewer than two players remaining, the Swiss stage ends without a cut. A bracket is played
  // out through `awardIfLeft` instead.
  const isDeserted = run.stage === 'SWISS' && run.entrants.filter(({ hasLeft }) => !hasLeft).length < 2;
  if (isLast || isDeserted) run.status = 'TOURNAMENT_END';
  else pairRound(run);
  return true;
}
