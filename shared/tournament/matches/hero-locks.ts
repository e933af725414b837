/*
 * Works out which heroes a player has used up after a match. Lockout formats lock the hero that
 * won, the rule "play_all" notes the hero that was played whatever the result, and other rules
 * leave both lists as they are. A list that grows is copied, not changed in place.
 */
import { numberOr } from '#shared/lib/numbers';
import { recordOf } from '#shared/lib/records';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { type MatchSide, soundSide } from './match-state';

type HeroLocks = Pick<MatchSide, 'lockedHeroes' | 'playedHeroes'>;

/** In old lockout formats heroes aren't locked any more from this round on. */
const LEGACY_RESET_ROUND = 5;

/** The player's locked and played heroes after a match with this hero. */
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
  // `every` is true for an empty roster, hence the check of its length. The latest win counts too:
  // with "a" locked, winning with "b" clears both.
  const startsAnew = isLegacy
    ? numberOr(round, 0) >= LEGACY_RESET_ROUND
    : roster.length > 0 && roster.every((own) => locked.includes(own));
  return { lockedHeroes: startsAnew ? [] : locked, playedHeroes };
}

function withHero(heroes: readonly string[], hero: string | null | undefined): readonly string[] {
  return !hero || heroes.includes(hero) ? heroes : [...heroes, hero];
}
