import { loadPartsAhead } from '../parts/in-part';

/** Loads all parts that are loaded on demand. Use in `beforeAll`, so that tests don't have to wait for them. */
export function loadParts(): Promise<void> {
  return loadPartsAhead(null, async () => {});
}
