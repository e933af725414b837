import { listenerList } from '../../core/async/listeners';

/** Which heroes have a portrait in the installed pack; null until the pack has been read. */
let heroes: ReadonlySet<string> | null = null;
let version = 0;
const listeners = listenerList();

export function setPackPortraitHeroes(heroIds: readonly string[]): void {
  heroes = new Set(heroIds);
  version += 1;
  listeners.tell();
}

/** Until the pack has been read, it is taken to hold every portrait. */
export function needsServerPortrait(heroId: string): boolean {
  return heroes !== null && !heroes.has(heroId);
}

export const subscribePackPortraits = listeners.add;

/** Changes with every replacement of the set. */
export function getPackPortraitsVersion(): number {
  return version;
}
