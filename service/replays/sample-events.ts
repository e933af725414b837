/*
 * Builds an event log for a match from the figures in its seats. It walks through the rounds and
 * gives each seat one turn per round, with that round's share of the seat's damage and healing.
 * The dice come from a chance source created with the match id and don't affect those figures.
 */
import type { GameLogEvent } from '#shared/api/game-events';
import { hasHeroes } from '#shared/games/has-heroes';
import { chanceOf } from '../core/chance';
import type { PlayedMatch } from '../matches/played-match';

const DICE = 5;

/** Distributes a total over the turns as evenly as whole numbers allow. */
const partOf = (whole: number, turns: number, turn: number) =>
  Math.floor((whole * (turn + 1)) / turns) - Math.floor((whole * turn) / turns);

/** Invents the events of a sample match, so that they add up to its recorded figures. */
export function sampleEvents({ id, seats, gameType }: PlayedMatch): GameLogEvent[] {
  const chance = chanceOf(id);
  // The longest turn count among the seats decides, with a minimum of 4 that also covers seats
  // without combat figures.
  const rounds = Math.max(4, ...seats.map(({ combat }) => combat?.turns ?? 0));
  const events: GameLogEvent[] = [];
  const [first] = seats;
  if (!first) return events;

  const hasPhases = hasHeroes(gameType);
  const note = (eventType: string, turnNumber: number, phase: string, playerId: string, data = {}) =>
    events.push({ eventType, turnNumber, phase: hasPhases ? phase : '', playerId, data });
  note('game_start', 1, 'UPKEEP', first.player.id);
  // Counts turns across all seats: two seats and four rounds end at turn 8.
  let turnNumber = 0;
  for (let round = 0; round < rounds; round += 1) {
    for (const { player, combat } of seats) {
      turnNumber += 1;
      // The shares add up exactly, as each starts where the previous one was rounded down. A total
      // of 10 over 4 rounds gives 2, 3, 2, 3. Shares of 0 produce no event.
      const damage = partOf(combat?.damageDealt ?? 0, rounds, round);
      const healed = partOf(combat?.healed ?? 0, rounds, round);
      if (hasPhases) {
        const dice = Array.from({ length: DICE }, () => chance.number(1, 6));
        note('roll', turnNumber, 'OFFENSIVE_ROLL', player.id, { dice: dice.join(' ') });
      }
      if (damage > 0) note('damage_dealt', turnNumber, 'OFFENSIVE_ROLL', player.id, { amount: damage });
      if (healed > 0) note('heal', turnNumber, 'MAIN_PHASE_2', player.id, { amount: healed });
      note('turn_change', turnNumber, 'DISCARD', player.id);
    }
  }
  // Without a winner, the closing event is attributed to the first seat.
  const winner = seats.find(({ result }) => result === 'WIN') ?? first;
  note('game_end', turnNumber, 'DISCARD', winner.player.id);
  return events;
}
