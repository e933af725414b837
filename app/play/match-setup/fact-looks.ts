/*
 * Looks up the accent and the icon of a summary row by its key. Both lookups have a fallback, so a
 * row with an unlisted key can still be drawn.
 */
import type { TileAccent } from '#modules/kit/pieces/tile-accent';
import { ownValue } from '#shared/lib/records';

/** Key of a summary row → its accent and icon. */
const LOOKS: Readonly<Record<string, { accent?: TileAccent; icon: string }>> = {
  players: { accent: 'cyan', icon: 'users' },
  start: { accent: 'gold', icon: 'heart' },
  hand: { accent: 'cyan', icon: 'cards' },
  firstPlayer: { accent: 'green', icon: 'dice' },
  matchLength: { accent: 'cyan', icon: 'calendar' },
  timer: { accent: 'green', icon: 'bolt' },
  ranked: { accent: 'magenta', icon: 'trophy' },
  tier: { accent: 'magenta', icon: 'trophy' },
  dtStyle: { accent: 'magenta', icon: 'sword' },
  cp: { icon: 'bolt' },
  mana: { icon: 'flame' },
  commanderDamage: { icon: 'crown' },
  ink: { icon: 'collection' },
  don: { icon: 'cards' },
  resources: { icon: 'collection' },
};

const IN_TURN = ['gold', 'magenta', 'cyan'] as const satisfies TileAccent[];

/**
 * Keys without an accent, such as cp, take one by their position in the list: index 4 gives 4 % 3
 * = 1, which is magenta. The final gold serves the type checker, since the remainder of an index
 * from 0 up lies within the list.
 */
export function factAccent(key: string, index: number): TileAccent {
  return ownValue(LOOKS, key)?.accent ?? IN_TURN[index % IN_TURN.length] ?? 'gold';
}

export function factIcon(key: string): string {
  return ownValue(LOOKS, key)?.icon ?? 'star';
}
