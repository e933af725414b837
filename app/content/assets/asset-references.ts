import { isDeniedAssetPath, pathSegments } from '#shared/packs/asset-deny-list';

const MAX_DECODINGS = 5;

/** Decodes the text repeatedly until it no longer changes. Returns null if it can't be decoded. */
export function decodeUriRepeatedly(text: string): string | null {
  let decoded = text;
  for (let pass = 0; pass < MAX_DECODINGS; pass += 1) {
    const previous = decoded;
    try {
      decoded = decodeURIComponent(previous);
    } catch {
      return null;
    }
    if (decoded === previous) break;
  }
  return decoded;
}

export function isUnsafeAssetPath(path: string): boolean {
  return pathSegments(path).some((segment) => !/^[a-z0-9._ -]+$/i.test(segment));
}

export function isForbiddenAssetPath(path: string): boolean {
  return isUnsafeAssetPath(path) || isDeniedAssetPath(path);
}

/**
 * Whether a path to a picture must not be loaded, because it is unsafe or refers to artwork of the publisher. Such
 * paths come from messages and game data.
 */
export function isBlockedAssetReference(reference: string): boolean {
  const decoded = decodeUriRepeatedly(reference)?.replaceAll('\\', '/');
  if (decoded === undefined) return true;
  const extracted = /(?:^|\/)assets\/extracted\/(.*)/is.exec(decoded);
  if (extracted) return isForbiddenAssetPath(extracted[1] ?? '');
  const rulebook = /(?:^|\/)(rulebook\/.*)/is.exec(decoded);
  return rulebook !== null && isForbiddenAssetPath(rulebook[1] ?? '');
}
