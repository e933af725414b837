/*
 * Describes extra counters per game as data: their label, start value, limits and special rules.
 * Two helpers fill in the defaults for numbers and toggles, and the table lists only what differs
 * from them.
 */
import { CP_MAX, CP_START } from '#shared/dice-throne/combat-points';
import { perGame } from '#shared/games/per-game';

/** An additional counter that players can use in a game. */
export interface GameCounter {
  /**
   * Distinguishes the counters within one game. 'poison' occurs in both DICE_THRONE and MTG, with
   * a loss limit only in MTG.
   */
  kind: string;
  label: string;
  type: 'number' | 'toggle';
  start: number;
  min: number;
  /**
   * Omitted if the counter has no upper limit, as for 'energy' in MTG.
   */
  max?: number;
  /** A player who reaches this value loses. */
  lossAt?: number;
  resetsEachTurn?: true;
  /** The formats with this counter. Omitted if all have it. */
  formats?: readonly string[];
  hint?: string;
}

/**
 * Leaves out the fields that the helpers set themselves, so the extras can't turn a number into a
 * toggle.
 */
type CounterExtra = Partial<Omit<GameCounter, 'kind' | 'label' | 'type'>>;

/**
 * The extras come last and so override the defaults: 'magic' passes `start: 2` and `max: 15` and
 * keeps `min: 0`.
 */
export function numberCounter(kind: string, label: string, extra: CounterExtra = {}): GameCounter {
  return { kind, label, type: 'number', start: 0, min: 0, ...extra };
}

/**
 * A toggle is a number too, 0 for off and 1 for on, and starts off by default.
 */
export function toggleCounter(kind: string, label: string, extra: CounterExtra = {}): GameCounter {
  return { kind, label, type: 'toggle', start: 0, min: 0, max: 1, ...extra };
}

/** No screen of this client uses it yet; the service's other clients do. */
export const GAME_COUNTERS = perGame<readonly GameCounter[]>(
  {
    DICE_THRONE: [
      numberCounter('cp', 'CP', { start: CP_START, max: CP_MAX }),
      numberCounter('poison', 'Poison'),
    ],
    MTG: [
      numberCounter('poison', 'Poison', { lossAt: 10 }),
      numberCounter('energy', 'Energy'),
      numberCounter('experience', 'Experience'),
      numberCounter('rad', 'Rad'),
      numberCounter('storm', 'Storm', { resetsEachTurn: true }),
      numberCounter('tokens', '1/1 tokens'),
    ],
    POKEMON_TCG: [
      toggleCounter('poisoned', 'Poisoned'),
      toggleCounter('burned', 'Burned'),
      toggleCounter('supporter', 'Supporter this turn', { resetsEachTurn: true }),
      toggleCounter('gxUsed', 'GX used', { formats: ['expanded', 'glc'] }),
      toggleCounter('vstarUsed', 'VSTAR used', { formats: ['expanded', 'glc'] }),
    ],
    ONE_PIECE_TCG: [numberCounter('don', 'DON!!', { max: 10 })],
    STAR_WARS_UNLIMITED: [toggleCounter('force', 'Force token'), numberCounter('credits', 'Credits')],
    WARHAMMER_40K: [numberCounter('commandPoints', 'Command Points', { max: 99 })],
    SUMMONER_WARS_2E: [
      numberCounter('magic', 'Magic', { start: 2, max: 15, hint: 'First player starts at 2, second at 3' }),
    ],
    SKULK_HOLLOW: [numberCounter('guardianTokens', 'Guardian tokens', { max: 99 })],
    UNMATCHED: [numberCounter('sidekickHealth', 'Sidekick health', { max: 99 })],
  },
  [],
);
