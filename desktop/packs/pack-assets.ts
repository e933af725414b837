import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { atMost, readAtMost } from '../files/size-limits';
import type { SchemeAnswer } from '../platform/platform';
import { contentTypeOf } from './content-types';
import { developmentFiles } from './development-files';
import {
  isDataPackImagesPath,
  isDeniedPackRequest,
  resolvePackFile,
  safePathSegments,
  withOtherImageType,
} from './pack-paths';

interface PackAssetOptions {
  dataDir: string;
  serverOrigin: string;
  isDevelopment: boolean;
  fetch: typeof fetch;
}

/** Much more than any picture of a hero. */
const MAX_PICTURE_BYTES = 64 * 1024 ** 2;

/** Much more than any file in a pack. Several copies of it are in memory while it is sent to the page. */
const MAX_FILE_BYTES = 1024 ** 3;

/** Headers that describe the encoding of the original response. They don't apply to the decoded body. */
const PACKING = ['content-encoding', 'content-length', 'transfer-encoding'];

/** The same response for denied and missing files, so that a page can't distinguish them. */
const NOT_FOUND: SchemeAnswer = {
  status: 404,
  headers: { 'content-type': 'text/plain' },
  body: 'Not Found',
};

const HERO_IMAGE = /^\/images\/([^/]+)\/(.+)$/;

/**
 * Handles "pack-asset://<pack id>/<path>": returns the file from the pack, or for missing hero pictures the one from
 * the service.
 */
export function packAssetHandler(options: PackAssetOptions): (url: URL) => Promise<SchemeAnswer> {
  const packsDir = join(options.dataDir, 'packs');

  return async ({ host: packId, pathname }) => {
    const path = decodePath(pathname);
    if (path === null || isDeniedPackRequest(packId, path) || isDataPackImagesPath(packId, path)) {
      return NOT_FOUND;
    }
    const [, hero = '', rest = ''] = HERO_IMAGE.exec(path) ?? [];
    const heroImage = safePathSegments(hero, rest);
    const files = [
      ...withOtherImageType(resolvePackFile(packsDir, packId, path)),
      ...(options.isDevelopment ? developmentFiles(packId, path, heroImage) : []),
    ];
    return (await readFirst(files)) ?? (heroImage && (await fetchHeroImage(heroImage, options))) ?? NOT_FOUND;
  };
}

function decodePath(pathname: string): string | null {
  try {
    return decodeURIComponent(pathname);
  } catch {
    return null;
  }
}

async function readFirst(files: string[]): Promise<SchemeAnswer | null> {
  for (const file of files) {
    const body = await readAtMost(MAX_FILE_BYTES, file);
    if (body) return { status: 200, headers: { 'content-type': contentTypeOf(file) }, body };
  }
  return null;
}

async function fetchHeroImage(
  segments: string[],
  { serverOrigin, fetch }: PackAssetOptions,
): Promise<SchemeAnswer | null> {
  const path = segments.map(encodeURIComponent).join('/');
  try {
    const response = await fetch(`${serverOrigin}/assets/extracted/characters/${path}`);
    if (!response.ok || !response.body) return null;
    const headers = [...response.headers].filter(([name]) => !PACKING.includes(name));
    const body = await buffer(atMost(MAX_PICTURE_BYTES, response.body));
    return { status: response.status, headers: Object.fromEntries(headers), body };
  } catch {
    return null;
  }
}
