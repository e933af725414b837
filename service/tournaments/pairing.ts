import { randomUUID } from 'node:crypto';
import type { NextAction } from '#shared/api/tournaments';
import { shuffled } from '#shared/lib/lists';
import { sortedBy } from '#shared/lib/sorting';
import { dealGroups, type Pairing, roundRobinRounds } from '#shared/tournament/bracket/groups';
import { pairSwissRound } from '#shared/tournament/bracket/swiss-pairing';
import { defaultRoundClock, type RoundClockState } from '#shared/tournament/clock/round-clock';
import { resolveCutSize, resolveSwissRounds } from '#shared/tournament/formats/stage-sizes';
import { bracketRounds, nextBracketRound } from './bracket';
import { awardToOpponent } from './match-play';
import { type Contestant, contestantsOf, hasDropped, isReady, rankedBeforeCut } from './standings';
import { isClosed, type Match, openMatches, stageOf, type Tournament } from './tournament';

const USUAL_GROUP_SIZE = 4;

export function readyContestants(tournament: Tournament): Contestant[] {
  return contestantsOf(tournament).filter((contestant) => isReady(tournament, contestant));
}

/** The step after the current round. */
function stepAfterRound(tournament: Tournament): NextAction {
  const { status, cut, rounds, roundCount, format } = tournament;
  if (status === 'registration') return 'next_round';
  if (cut) return bracketRounds(tournament).at(-1)?.length === 1 ? 'complete' : 'next_round';
  if (rounds.length < (roundCount ?? 0)) return 'next_round';
  return format.topCut && format.structure.endsWith('_topcut') ? 'start_top_cut' : 'complete';
}

/** True if the tournament is over: all results are known, or fewer than two players can still win. */
export function isDecided(tournament: Tournament): boolean {
  if (tournament.status !== 'active' || openMatches(tournament).length > 0) return false;
  return stepAfterRound(tournament) === 'complete' || contendersIn(tournament).length < 2;
}

/** Everybody who hasn't dropped out and isn't eliminated. */
function contendersIn(tournament: Tournament): Contestant[] {
  const present = contestantsOf(tournament).filter((contestant) => !hasDropped(contestant));
  if (!tournament.cut) return present;
  const through = nextBracketRound(tournament).flatMap(({ p1, p2 }) => [p1, p2]);
  return present.filter(({ id }) => through.includes(id));
}

/** Completes the bracket when the remaining opponents have all dropped out. */
export function playWalkovers(tournament: Tournament, now: Date): void {
  while (tournament.cut && stepAfterRound(tournament) !== 'complete') pairNextRound(tournament, now);
}

/** The organizers' next step; null if there is none or fewer than two players are ready. */
export function nextActionOf(tournament: Tournament): NextAction | null {
  if (tournament.status === 'complete') return 'complete';
  if (isClosed(tournament) || readyContestants(tournament).length < 2) return null;
  const next = stepAfterRound(tournament);
  return next === 'complete' ? 'next_round' : next;
}

/** Pairs the next round, including the first one and that of a top cut. */
export function pairNextRound(tournament: Tournament, now: Date, random: () => number = Math.random): void {
  const pairings =
    tournament.status === 'registration' ? begin(tournament, random) : laterPairings(tournament);
  const stage = stageOf(tournament);
  let tables = 0;
  const round = pairings.map(({ p1, p2 }): Match => {
    if (p2) tables += 1;
    return {
      id: randomUUID(),
      pairedAt: now,
      table: p2 ? tables : null,
      stage,
      sides: [p1, p2],
      play: { games: [], bans: [], firstPlayers: [], picks: [], selections: [] },
      // A player who sits out a round of a group gets no win for it: everybody there plays the same number of matches.
      result: p2 ? null : { winnerId: stage === 'groups' ? null : p1, isDraw: false },
      claim: null,
    };
  });
  tournament.rounds.push(round);
  tournament.clock = freshClock(tournament);
  for (const contestant of contestantsOf(tournament).filter(hasDropped)) {
    awardToOpponent(tournament, contestant.id);
  }
}

/** The clock for a new round, not started yet. */
export function freshClock({ roundMinutes, format }: Tournament): RoundClockState {
  return defaultRoundClock({ roundMinutes, extraTurns: format.extraTurns, mode: format.timerMode });
}

function begin(tournament: Tournament, random: () => number): Pairing<string>[] {
  const { format } = tournament;
  const field = startingOrder(tournament, random);
  tournament.status = 'active';
  if (format.structure === 'single_elim') {
    tournament.cut = field;
    return bracketPairings(tournament);
  }
  if (format.structure === 'groups_topcut') {
    tournament.groups = dealGroups(field, format.groupSize ?? USUAL_GROUP_SIZE);
    tournament.roundCount = Math.max(...tournament.groups.map((group) => roundRobinRounds(group).length));
    return groupPairings(tournament);
  }
  tournament.roundCount = resolveSwissRounds(format, field.length);
  return halvesPaired(field);
}

/**
 * Players in the order for the first pairing: seeded ones first, the others random or by sign-up, as the format says.
 */
function startingOrder(tournament: Tournament, random: () => number): string[] {
  const ready = readyContestants(tournament);
  const drawn = tournament.format.seeding === 'random' ? shuffled(ready, random) : ready;
  const seedOf = ({ members }: Contestant) => members[0]?.seed ?? Number.MAX_SAFE_INTEGER;
  return sortedBy(drawn, (a, b) => seedOf(a) - seedOf(b)).map(({ id }) => id);
}

/** Pairs the first player of the upper half with the first of the lower half, and so on. */
function halvesPaired(field: readonly string[]): Pairing<string>[] {
  const half = Math.floor(field.length / 2);
  const lower = field.slice(half, half * 2);
  const pairings = field.slice(0, half).map((p1, index) => ({ p1, p2: lower[index] ?? null }));
  return [...pairings, ...field.slice(half * 2).map((p1) => ({ p1, p2: null }))];
}

function laterPairings(tournament: Tournament): Pairing<string>[] {
  if (stepAfterRound(tournament) === 'start_top_cut') tournament.cut = topCutOf(tournament);
  if (tournament.cut) return bracketPairings(tournament);
  return tournament.groups ? groupPairings(tournament) : swissPairings(tournament);
}

function bracketPairings(tournament: Tournament): Pairing<string>[] {
  return nextBracketRound(tournament).flatMap(({ p1, p2 }) => (p1 ? [{ p1, p2 }] : []));
}

function groupPairings({ groups, rounds }: Tournament): Pairing<string>[] {
  return (groups ?? []).flatMap((group) => roundRobinRounds(group)[rounds.length] ?? []);
}

function readyByRank(tournament: Tournament): string[] {
  const ready = new Set(readyContestants(tournament).map(({ id }) => id));
  return rankedBeforeCut(tournament)
    .map(({ id }) => id)
    .filter((id) => ready.has(id));
}

function swissPairings(tournament: Tournament): Pairing<string>[] {
  const meetings = tournament.rounds.flatMap((matches, round) =>
    matches.map(({ sides: [player1Id, player2Id] }) => ({ round, player1Id, player2Id })),
  );
  return pairSwissRound(readyByRank(tournament), meetings);
}

/** The players of the top cut: the best overall or, after groups, first all group winners, then the runners-up. */
function topCutOf(tournament: Tournament): string[] {
  const { groups, format } = tournament;
  const ranked = readyByRank(tournament);
  const placeOf = (id: string) => {
    const group = groups?.find((members) => members.includes(id));
    return group ? ranked.filter((other) => group.includes(other)).indexOf(id) : 0;
  };
  const order = sortedBy(ranked, (a, b) => placeOf(a) - placeOf(b));
  return order.slice(0, resolveCutSize(format, ranked.length) ?? ranked.length);
}
