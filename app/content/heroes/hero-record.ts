import type { HeroRecord } from '#shared/api/hero-files';
import { isRecord } from '#shared/lib/records';

type Details = 'diceFaces' | 'abilities' | 'ultimate' | 'statusEffects' | 'companions' | 'overview';

/** A hero as packs write it: what there is nothing to say of can be missing. */
type WrittenHero = Omit<HeroRecord, Details> & Partial<Pick<HeroRecord, Details>>;

export function isWrittenHero(value: unknown): value is WrittenHero {
  return isRecord(value) && typeof value.id === 'string' && typeof value.name === 'string';
}

/** The record with nothing missing, and with picture paths relative to the hero's own pictures. */
export function normalizeHeroRecord(hero: WrittenHero): HeroRecord {
  const folder = `images/${hero.id}/`;
  const ownPath = (path?: string) => (path?.startsWith(folder) ? path.slice(folder.length) : path);
  const ultimate = hero.ultimate ?? { name: '', activation: [], effects: [] };
  return {
    ...hero,
    diceFaces: (hero.diceFaces ?? []).map((face) => ({ ...face, icon_path: ownPath(face.icon_path) })),
    abilities: (hero.abilities ?? []).map((ability) => ({
      ...ability,
      image_path: ownPath(ability.image_path),
    })),
    ultimate: { ...ultimate, image_path: ownPath(ultimate.image_path) },
    statusEffects: hero.statusEffects ?? [],
    companions: hero.companions ?? [],
    overview: hero.overview ?? [],
  };
}
