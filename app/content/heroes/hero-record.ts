/*
 * Brings a hero record from a pack into the shape that the rest of the code can rely on, without
 * changing the original.
 */
import type { HeroRecord } from '#shared/api/hero-files';

type WrittenHero = Partial<HeroRecord> & Pick<HeroRecord, 'id'>;

/** Replaces missing lists with empty ones, and makes the paths of pictures relative to the hero's folder. */
export function normalizeHeroRecord<Hero extends WrittenHero>(hero: Hero) {
  const folder = `images/${hero.id}/`;
  // For shadow-thief, images/shadow-thief/dagger.png becomes dagger.png, but images/monk/stab.png
  // stays whole.
  const ownPath = (path?: string) => (path?.startsWith(folder) ? path.slice(folder.length) : path);
  const { diceFaces = [], abilities = [], statusEffects = [], companions = [], overview = [] } = hero;
  // Spread first, so that the completed fields replace the written ones.
  return {
    ...hero,
    diceFaces: diceFaces.map((face) => ({ ...face, icon_path: ownPath(face.icon_path) })),
    abilities: abilities.map((ability) => ({ ...ability, image_path: ownPath(ability.image_path) })),
    ultimate: {
      name: '',
      activation: [],
      effects: [],
      ...hero.ultimate,
      image_path: ownPath(hero.ultimate?.image_path),
    },
    statusEffects,
    companions,
    overview,
  };
}
