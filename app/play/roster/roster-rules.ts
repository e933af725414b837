/*
 * Decides how many heroes a player brings to a quick match, which ones may be added, and how the
 * picker groups them. The functions keep no state and leave their arguments unchanged. A size as
 * returned by `rosterSizeFor` goes into toggling, filling and queueing, which cut the selection to
 * it, and into `rosterBlockReason`, which compares the count with it.
 */
import { HERO_SETS } from '#shared/codex/hero-traits';
import { isExtraRosterHero } from '#shared/codex/roster';
import { groupBy, shuffled } from '#shared/lib/lists';
import { matchesQuery } from '#shared/lib/search';
import { countText } from '#shared/lib/texts';
import { BRING_COUNT, BRING_MIN_OWNED } from '#shared/lobby/draft-modes';
import type { PickableHero } from './heroes';

/** How the heroes of a quick match are chosen. */
export type DtStyle = 'select' | 'draft' | 'random';

/** The number of heroes to bring. */
export function rosterSizeFor(style: DtStyle, owned: number): number {
  if (style !== 'draft') return 1;
  // With a count of 3 and a minimum of 2, owning 4 gives 3, owning 2 gives 2 and owning 1 gives 1.
  // That last size is below the minimum, which is how `rosterBlockReason` recognises too few
  // heroes.
  return owned >= BRING_COUNT ? BRING_COUNT : Math.min(owned, BRING_MIN_OWNED);
}

export function rosterToQueue(style: DtStyle, selection: readonly string[], size: number): string[] {
  // Extra heroes are filtered out before the cut, so they don't use up a place that a later hero
  // could take.
  return style === 'random' ? [] : selection.filter((slug) => !isExtraRosterHero(slug)).slice(0, size);
}

export function isPlayableHero({ slug, unreleased }: Pick<PickableHero, 'slug' | 'unreleased'>): boolean {
  return !unreleased && !isExtraRosterHero(slug);
}

/** Adds or removes a hero. A full roster accepts no more. */
export function toggleHero(selection: readonly string[], slug: string, size: number): string[] {
  // A selection made for a larger size is cut first. With a, b, c and size 1, toggling b therefore
  // returns just a.
  const kept = selection.slice(0, size);
  // Removal is checked before the limit, otherwise a full roster could no longer be changed.
  if (kept.includes(slug)) return kept.filter((one) => one !== slug);
  return isExtraRosterHero(slug) || kept.length >= size ? kept : [...kept, slug];
}

/** Why the roster can't be confirmed yet, or null. */
export function rosterBlockReason(
  style: DtStyle,
  selected: number,
  size: number,
  owned: number,
): string | null {
  if (style === 'random') return null;
  if (style === 'select') {
    if (owned < 1) return 'Own at least 1 hero to play Select a Hero';
    return selected < 1 ? 'Select a hero to continue' : null;
  }
  if (size < BRING_MIN_OWNED) return 'Own at least 2 heroes to play Bring 3 Ban 1';
  return selected < size ? `Select ${countText(size, 'hero', 'heroes')} to continue` : null;
}

export function autoFillRoster(
  from: readonly PickableHero[],
  chosen: readonly string[],
  size: number,
  random?: () => number,
): string[] {
  const kept = chosen.slice(0, size);
  // Leaving out the kept heroes prevents duplicates in the result.
  const others = from.filter((hero) => isPlayableHero(hero) && !kept.includes(hero.slug));
  const drawn = shuffled(others, random).map(({ slug }) => slug);
  // `kept` is no longer than `size`, so the difference can't be negative. With too few playable
  // heroes the roster stays shorter than `size`.
  return [...kept, ...drawn.slice(0, size - kept.length)];
}

export interface RosterFilters {
  search: string;
  /** "all" or the name of a set. */
  set: string;
  ownedOnly: boolean;
  sort: 'az' | 'za';
}

export interface HeroGroup {
  key: string;
  heroes: PickableHero[];
  count: number;
  /** The totals of the whole set, ignoring the filters. */
  owned: number;
  total: number;
}

export function groupHeroesBySet(
  list: readonly PickableHero[],
  ownedSlugs: ReadonlySet<string>,
  { search, set, ownedOnly, sort }: RosterFilters,
): HeroGroup[] {
  const place = (name: string) => {
    const index = (HERO_SETS as readonly string[]).indexOf(name);
    // A set that isn't in HERO_SETS is placed after the last known one instead of at -1, which
    // would put it first.
    return index < 0 ? HERO_SETS.length : index;
  };
  return [...groupBy(list, (hero) => hero.set)]
    .filter(([key]) => set === 'all' || key === set)
    .map(([key, all]) => {
      // `filter` creates a new array, so sorting and reversing it in place leaves `all` untouched
      // for the totals below.
      const shown = all
        .filter(({ slug, name }) => matchesQuery(name, search) && (!ownedOnly || ownedSlugs.has(slug)))
        .sort((one, other) => one.name.localeCompare(other.name));
      return {
        key,
        heroes: sort === 'za' ? shown.reverse() : shown,
        count: shown.length,
        owned: all.filter(({ slug }) => ownedSlugs.has(slug)).length,
        total: all.length,
      };
    })
    .filter(({ count }) => count > 0)
    .sort((one, other) => place(one.key) - place(other.key));
}
