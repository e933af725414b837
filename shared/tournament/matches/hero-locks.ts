import { numberOr } from '#shared/lib/numbers';
import { recordOf } from '#shared/lib/records';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { type MatchSide, soundSide } from './match-state';

type HeroLocks = Pick<MatchSide, 'lockedHeroes' | 'playedHeroes'>;

/** The round from which tournaments of old lockout formats have no locks any more. */
const LEGACY_RESET_ROUND = 5;

/** A player's locks after a match, from the hero that the player used in it. */
export function nextLocks(
  side: MatchSide,
  format: Partial<FormatConfigV2>,
  result: { hero: string | null; won: boolean },
  round: number,
): HeroLocks {
  const { roster, lockedHeroes, playedHeroes } = soundSide(side);
  const { heroRule, legacyLockReset } = recordOf(format);
  const { hero, won } = recordOf(result);

  if (heroRule === 'play_all') return { lockedHeroes, playedHeroes: withHero(playedHeroes, hero) };
  if (heroRule !== 'lockout') return { lockedHeroes, playedHeroes };

  const isLegacy = legacyLockReset === 'round5';
  const locked = won ? withHero(lockedHeroes, hero) : lockedHeroes;
  const startsAnew = isLegacy
    ? numberOr(round, 0) >= LEGACY_RESET_ROUND
    : roster.length > 0 && roster.every((own) => locked.includes(own));
  return { lockedHeroes: startsAnew ? [] : locked, playedHeroes };
}

function withHero(heroes: readonly string[], hero: string | null | undefined): readonly string[] {
  return !hero || heroes.includes(hero) ? heroes : [...heroes, hero];
}
