import { loadPartsAhead } from '../parts/in-part';

/** For `beforeAll`, so that what comes in parts is there as soon as it is opened. */
export function loadParts(): Promise<void> {
  return loadPartsAhead(null, async () => {});
}
