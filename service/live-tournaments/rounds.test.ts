/*
 * Plays whole tournaments in memory through `beginRounds` and `decide` and checks the pairings,
 * stages, records and places that come out. Each test builds a run with `begin`, then has
 * `playRound` decide the open matches of one round after another. Players are named p1, p2 and so
 * on by seed, so an id tells who should win.
 */
import { expect, test } from 'vitest';
import type { LiveTournamentSettings } from '#shared/api/live-tournament-events';
import type { PlayerRecord } from '#shared/api/players';
import { onRecord } from './on-record';
import { beginRounds, decide } from './rounds';
import { newRun, type Run, stateFor } from './run';

function begin(count: number, settings: Partial<LiveTournamentSettings> = {}): Run {
  const player = (id: string) => ({ id, displayName: id }) as PlayerRecord;
  const run = newRun(
    'AB12CD',
    player('host'),
    {
      gameType: 'MTG',
      tcgFormat: '',
      format: 'SINGLE_ELIM',
      maxPlayers: 8,
      timerMode: 'builtin',
      roundMinutes: 30,
      ...settings,
    },
    0,
  );
  // The entrants must be in place before `beginRounds`, which takes their order as the seeds and
  // pairs round 1 at once.
  run.entrants = Array.from({ length: count }, (_, index) => ({
    player: player(`p${index + 1}`),
    characterPool: [],
    wins: 0,
    losses: 0,
    isEliminated: false,
    hasLeft: false,
  }));
  beginRounds(run);
  return run;
}

const pairsOf = ({ matches }: Run, round: number) =>
  matches
    .filter((match) => match.round === round)
    .map(({ player1Id, player2Id }) => `${player1Id ?? '?'} ${player2Id ?? '?'}`);

/** Plays all open matches of the current round; the better or the worse seed wins each of them. */
function playRound(run: Run, wins: 'best' | 'worst' = 'best'): void {
  // Both are read up front because the `decide` that closes the round raises `currentRound` and
  // replaces `run.matches`, while this loop must stay with the old round.
  const { currentRound, matches } = run;
  for (const match of matches.filter(({ round, winnerId }) => round === currentRound && !winnerId)) {
    // Ids are sorted as text, which agrees with the seeds only up to p9: p10 would come before p2.
    const [best = '', worst = ''] = [match.player1Id ?? '', match.player2Id ?? ''].sort();
    decide(run, match, { best, worst }[wins]);
  }
}

test('a bracket of six gives the two best seeds a bye in the first round', () => {
  const run = begin(6);
  expect([1, 2, 3].map((round) => pairsOf(run, round))).toEqual([
    ['p1 ?', 'p4 p5', 'p2 ?', 'p3 p6'],
    ['? ?', '? ?'],
    ['? ?'],
  ]);
  for (const _ of [1, 2, 3]) playRound(run);
  expect(run.status).toBe('TOURNAMENT_END');
  expect(run.matches.at(-1)).toMatchObject({ round: 3, winnerId: 'p1' });
  // A bye in the bracket adds no win: p1 rests, then wins twice, which makes 2-0 and not 3-0.
  expect(run.entrants.map(({ wins, losses }) => `${wins}-${losses}`)).toEqual([
    '2-0',
    '1-1',
    '1-1',
    '1-1',
    '0-1',
    '0-1',
  ]);
});

test('Swiss rounds with an odd number of players lead to a top cut', () => {
  const run = begin(7, { format: 'SWISS_TOPCUT', swissRounds: 2, topCutSize: 4 });
  expect(new Set(run.matches.map(({ round }) => round)).size).toBe(4);
  playRound(run);
  const first = pairsOf(run, 1);
  expect(pairsOf(run, 2).filter((pair) => first.includes(pair))).toEqual([]);
  // p7 loses any match that the better seed wins, so this one win is the bye of round 1.
  expect(run.entrants.at(-1)?.wins).toBe(1);
  playRound(run);
  expect(run).toMatchObject({ stage: 'TOP_CUT', status: 'BRACKET_SHOW', currentRound: 3 });
  expect(pairsOf(run, 3)).toHaveLength(2);
  expect(run.entrants.filter(({ isEliminated }) => isEliminated)).toHaveLength(3);
  playRound(run);
  playRound(run);
  expect(run.status).toBe('TOURNAMENT_END');
});

test('players are ranked by their Swiss wins, not by who won the last Swiss round', () => {
  const run = begin(6, { format: 'SWISS_TOPCUT', swissRounds: 3, topCutSize: 2 });
  for (const wins of ['best', 'worst', 'best', 'best'] as const) playRound(run, wins);
  const places = [...(onRecord(run).outcome?.()?.places.keys() ?? [])];
  const winsOf = (player: PlayerRecord) => run.entrants.find((one) => one.player === player)?.wins;
  // These four all stopped at round 3, the last Swiss round, where `hasWonLast` stays false, so
  // their wins decide the order.
  expect(places.slice(2).map(winsOf)).toEqual([2, 1, 1, 0]);
});

test('players who have left lose their matches by default and are shown as eliminated', () => {
  const run = begin(4);
  for (const gone of run.entrants.slice(0, 3)) gone.hasLeft = true;
  // One call is enough: the final has at least one absent player and is therefore decided as soon
  // as it is paired.
  playRound(run);
  expect(run.status).toBe('TOURNAMENT_END');

  const swiss = begin(4, { format: 'SWISS_TOPCUT', swissRounds: 3, topCutSize: 4 });
  for (const gone of swiss.entrants.slice(0, 2)) gone.hasLeft = true;
  const out = stateFor(swiss, 'host', 0).participants.filter(({ isEliminated }) => isEliminated);
  expect(out.map(({ playerId }) => playerId)).toEqual(['p1', 'p2']);
  for (const _ of [1, 2, 3, 4]) playRound(swiss);
  expect(swiss.status).toBe('TOURNAMENT_END');
});
