import { roundTo } from '#shared/lib/numbers';
import type { Chance } from '../../core/chance';
import type { Combat, MatchResult } from '../played-match';

/** The health with which every player starts a game of Dice Throne. */
const START_HEALTH = 50;

export interface Fighter {
  finalHealth: number;
  combat: Combat;
}

/**
 * Invents the figures of a duel with this result for the first fighter. Damage dealt by one equals damage received by
 * the other.
 */
export function sampleDuel(chance: Chance, result: MatchResult): [Fighter, Fighter] {
  const left = result === 'DRAW' ? 0 : chance.number(1, 24);
  const finalHealth = [result === 'WIN' ? left : 0, result === 'LOSS' ? left : 0] as const;
  const healed = [chance.number(0, 9), chance.number(0, 9)] as const;
  const received = finalHealth.map((health, seat) => START_HEALTH + (healed[seat] ?? 0) - health);
  const turns = chance.number(5, 11);

  const fighter = (seat: 0 | 1): Fighter => {
    const damageDealt = received[1 - seat] ?? 0;
    return {
      finalHealth: finalHealth[seat],
      combat: {
        turns,
        damageDealt,
        damageReceived: received[seat] ?? 0,
        undefendableDamage: roundTo(damageDealt / chance.number(3, 9)),
        collateralDamage: chance.number(0, 3),
        healed: healed[seat],
        abilities: turns - chance.number(0, 2),
        ultimates: chance.onceIn(6) ? 1 : 0,
        statusEffects: chance.number(0, 8),
        cardsPlayed: chance.number(turns, 2 * turns),
        cardsSold: chance.number(0, 4),
        rerolls: chance.number(turns, 2 * turns),
      },
    };
  };
  return [fighter(0), fighter(1)];
}
