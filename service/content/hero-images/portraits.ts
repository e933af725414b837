import { existsSync } from 'node:fs';
import type { DrawnHero } from './hero-looks';

/** Beside this file or, once it is built into dist/, where its source stands. */
const FOLDER = ['./portraits/', '../../service/content/hero-images/portraits/']
  .map((path) => new URL(path, import.meta.url))
  .find(existsSync);

export function portraitFile({ slug }: DrawnHero): URL {
  return new URL(`${slug}.jpg`, FOLDER);
}
