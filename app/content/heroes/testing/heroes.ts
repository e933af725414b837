import { ArkivaneEntry, HeroRecord } from '#shared/api/hero-files';
import { list, map, type Read, read, type Schema } from '#shared/lib/reading';
import { useHeroContentStore } from '../hero-content-store';
import { rosterEntry } from '../hero-roster';

function written<S extends Schema>(schema: S, value: unknown): Read<S> {
  const { success, output } = read(schema, value);
  if (!success) throw new Error('No pack is written like this');
  return output;
}

/** Lets screens find these heroes as if they came from the pack, each as far as the test says. */
export function showHeroes(heroes: readonly object[], arkivane: object = {}): void {
  const characters = written(list(HeroRecord), heroes);
  useHeroContentStore.setState({
    characters,
    roster: characters.map(rosterEntry),
    arkivane: written(map(ArkivaneEntry), arkivane),
    isRosterLoaded: true,
    isArkivaneLoaded: true,
  });
}
