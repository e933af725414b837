import { listenerList } from '../../core/async/listeners';

/** The ids of the heroes whose portrait is in the installed pack. Null until the pack was read. */
let heroes: ReadonlySet<string> | null = null;
let version = 0;
const listeners = listenerList();

export function setPackPortraitHeroes(heroIds: readonly string[]): void {
  heroes = new Set(heroIds);
  version += 1;
  listeners.tell();
}

/** Whether the portrait must be loaded from the server. False until the pack was read. */
export function needsServerPortrait(heroId: string): boolean {
  return heroes !== null && !heroes.has(heroId);
}

export const subscribePackPortraits = listeners.add;

/** Incremented each time the set of heroes is replaced. */
export function getPackPortraitsVersion(): number {
  return version;
}
