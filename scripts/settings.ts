import { readFileSync } from 'node:fs';
import { DEFAULT_SERVER_ORIGIN } from '../shared/links/origins';

const { version } = JSON.parse(readFileSync(new URL('../package.json', import.meta.url), 'utf8'));
const origin = process.env.VITE_SERVER_URL || process.env.QUAVERN_SERVER_URL || DEFAULT_SERVER_ORIGIN;

/** What a build is told by its environment. */
export const settings = {
  version: String(version),
  serverOrigin: origin.replace(/\/$/, ''),
  /** The local service stands in for other sites, too. */
  standInOrigin: process.env.QUILLMOOR_LOCAL_SERVICE ?? '',
  /** Where the development server serves the page; null in every build that is given to players. */
  devOrigin: process.env.QUILLMOOR_DEV_ORIGIN || null,
};
