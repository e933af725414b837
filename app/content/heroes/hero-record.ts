import type { HeroRecord } from '#shared/api/hero-files';

/** The record with picture paths relative to the hero's own pictures. */
export function normalizeHeroRecord(hero: HeroRecord): HeroRecord {
  const folder = `images/${hero.id}/`;
  const ownPath = (path?: string) => (path?.startsWith(folder) ? path.slice(folder.length) : path);
  return {
    ...hero,
    diceFaces: hero.diceFaces.map((face) => ({ ...face, icon_path: ownPath(face.icon_path) })),
    abilities: hero.abilities.map((ability) => ({ ...ability, image_path: ownPath(ability.image_path) })),
    ultimate: { ...hero.ultimate, image_path: ownPath(hero.ultimate.image_path) },
  };
}
