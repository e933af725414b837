/*
 * Checks how a match result changes a player's locked and played heroes under different hero
 * rules, including the old lockout formats.
 */
import { expect, test } from 'vitest';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { nextLocks } from './hero-locks';

/**
 * With "a" locked already, a win with "b" uses up the roster, so the first row expects no locks,
 * while the old format keeps both until round 5.
 */
const side = { id: 'ann', roster: ['a', 'b'], lockedHeroes: ['a'], playedHeroes: ['a'] };
const legacy = { heroRule: 'lockout', legacyLockReset: 'round5' } as const;

test.each<[Partial<FormatConfigV2>, string | null, boolean, number, string[], string[]]>([
  [{ heroRule: 'lockout' }, 'b', true, 2, [], ['a']],
  [{ heroRule: 'lockout' }, 'b', false, 2, ['a'], ['a']],
  [{ heroRule: 'lockout' }, null, true, 2, ['a'], ['a']],
  [legacy, 'b', true, 2, ['a', 'b'], ['a']],
  [legacy, 'b', false, 5, [], ['a']],
  [{ heroRule: 'play_all' }, 'b', false, 2, ['a'], ['a', 'b']],
  [{ heroRule: 'single' }, 'b', true, 2, ['a'], ['a']],
])(
  'under %j, after %s (won: %s) in round %i, %j are locked and %j played',
  (format, hero, won, round, locked, played) => {
    expect(nextLocks(side, format, { hero, won }, round)).toEqual({
      lockedHeroes: locked,
      playedHeroes: played,
    });
  },
);
