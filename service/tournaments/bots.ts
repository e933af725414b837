import { HERO_ROSTER } from '#shared/codex/roster';
import { shuffled } from '#shared/lib/lists';
import { playGame } from '#shared/tournament/matches/play-game';
import { settle, stateOf } from './match-play';
import { type Match, playersOf, type Tournament } from './tournament';

const DRAWS = 0.06;

function chooserOf(random: () => number) {
  return <T>(options: readonly T[]) => options[Math.floor(random() * options.length)];
}

/** Simulates the rest of a match for both players. */
export function playMatch(tournament: Tournament, match: Match, random: () => number = Math.random): void {
  const choose = chooserOf(random);
  for (let state = stateOf(tournament, match); state && !match.result; state = stateOf(tournament, match)) {
    const winner = random() < DRAWS ? null : choose([state.p1.id, state.p2.id]);
    settle(tournament, match, playGame(state, winner ?? null, choose));
  }
}

/** Simulates the first game of a match up to the point where one player has reported its result. */
export function claimResult(tournament: Tournament, match: Match, random: () => number): void {
  const state = stateOf(tournament, match);
  const by = match.sides.flatMap((side) => playersOf(tournament, side ?? ''))[0];
  if (!state || !by) return;
  const played = playGame(state, by.id, chooserOf(random));
  settle(tournament, match, { ...played, games: [] });
  const { p1Hp = null, p2Hp = null } = played.games[0] ?? {};
  match.claim = { by, report: { game: 1, winnerId: by.id, isDraw: false, p1Hp, p2Hp } };
}

/** Draws heroes for a bot: as many as the format requires, without banned ones; none in games without heroes. */
export function drawRoster({ format, banList }: Tournament, random: () => number = Math.random): string[] {
  const allowed = HERO_ROSTER.map(({ slug }) => slug).filter((slug) => !banList.characters.includes(slug));
  return shuffled(allowed, random).slice(0, format.bring);
}
