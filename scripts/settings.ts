import { readFileSync } from 'node:fs';
import { DEFAULT_SERVER_ORIGIN } from '../shared/links/origins';

const { version } = JSON.parse(readFileSync(new URL('../package.json', import.meta.url), 'utf8'));
const origin = process.env.VITE_SERVER_URL || process.env.QUAVERN_SERVER_URL || DEFAULT_SERVER_ORIGIN;

/** Build settings from the environment. */
export const settings = {
  version: String(version),
  serverOrigin: origin.replace(/\/$/, ''),
  /** Origin of the local service, which also replaces other websites; "" for other services. */
  standInOrigin: process.env.QUILLMOOR_LOCAL_SERVICE ?? '',
  /** Origin of the development server; null in released builds. */
  devOrigin: process.env.QUILLMOOR_DEV_ORIGIN || null,
};
