import { existsSync } from 'node:fs';
import type { DrawnHero } from './hero-looks';

/**
 * Next to this file in the sources; the build in dist/ doesn't copy the pictures, so it reads them from the sources,
 * too.
 */
const FOLDER = ['./portraits/', '../../service/content/hero-images/portraits/']
  .map((path) => new URL(path, import.meta.url))
  .find(existsSync);

export function portraitFile({ slug }: DrawnHero): URL {
  return new URL(`${slug}.jpg`, FOLDER);
}
