import { HERO_ROSTER } from '#shared/codex/roster';
import { shuffled } from '#shared/lib/lists';
import { playGame } from '#shared/tournament/matches/play-game';
import { settle, stateOf } from './match-play';
import type { Match, Tournament } from './tournament';

const DRAWS = 0.06;

/** Plays a match to its end for both players. */
export function playMatch(tournament: Tournament, match: Match, random: () => number = Math.random): void {
  const choose = <T>(options: readonly T[]) => options[Math.floor(random() * options.length)];
  for (let state = stateOf(tournament, match); state && !match.result; state = stateOf(tournament, match)) {
    const winner = random() < DRAWS ? null : choose([state.p1.id, state.p2.id]);
    settle(tournament, match, playGame(state, winner ?? null, choose));
  }
}

/** As many heroes as the format asks for, without banned ones. Other games than Dice Throne ask for none. */
export function drawRoster({ format, banList }: Tournament, random: () => number = Math.random): string[] {
  const allowed = HERO_ROSTER.map(({ slug }) => slug).filter((slug) => !banList.characters.includes(slug));
  return shuffled(allowed, random).slice(0, format.bring);
}
