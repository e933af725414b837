import { isRecord } from '#shared/lib/records';

/** Whether the downloaded record of the hero lacks abilities. */
export function heroHasNoAbilities(hero: unknown): boolean {
  if (!isRecord(hero)) return true;
  const hasAbilities = Array.isArray(hero.abilities) && hero.abilities.length > 0;
  const hasUltimate = isRecord(hero.ultimate) && Boolean(hero.ultimate.name);
  return !hasAbilities && !hasUltimate;
}
