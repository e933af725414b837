import { ArkivaneEntry, HeroRecord } from '#shared/api/hero-files';
import { list, map, type Read, read, type Schema } from '#shared/lib/reading';
import { useHeroContentStore } from '../hero-content-store';
import { rosterEntry } from '../hero-roster';

function written<S extends Schema>(schema: S, value: unknown): Read<S> {
  const { success, output } = read(schema, value);
  if (!success) throw new Error("The heroes of this test don't match the format of packs");
  return output;
}

/** Puts these heroes into the store, as if they came from an installed pack. Missing fields get defaults. */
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
