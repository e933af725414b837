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

/** Far above any picture of a hero. */
const MAX_PICTURE_BYTES = 64 * 1024 ** 2;

/** Far above any file of a pack. On its way to the page, one is in memory several times over. */
const MAX_FILE_BYTES = 1024 ** 3;

/** These tell how the body was packed on its way here. */
const PACKING = ['content-encoding', 'content-length', 'transfer-encoding'];

/** One answer for everything, so that a page can't tell a denied file from a missing one. */
const NOT_FOUND: SchemeAnswer = {
  status: 404,
  headers: { 'content-type': 'text/plain' },
  body: 'Not Found',
};

const HERO_IMAGE = /^\/images\/([^/]+)\/(.+)$/;

/** Answers "pack-asset://<pack id>/<path>" with the pack's file or, for a picture that it lacks, the server's. */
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
