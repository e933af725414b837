import { SERVER_ORIGIN } from './origin';

const ABSOLUTE = /^(?:https?:\/\/|data:)/;

/** The service returns its own pictures as paths without an origin. */
export function absoluteAssetUrl(path: string | null | undefined): string | null {
  if (!path) return null;
  if (ABSOLUTE.test(path)) return path;
  return `${SERVER_ORIGIN}${path.startsWith('/') ? '' : '/'}${path}`;
}
