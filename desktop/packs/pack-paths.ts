import { extname, isAbsolute, join, posix, relative, resolve, sep } from 'node:path';
import { ownValue } from '#shared/lib/records';
import { isDeniedAssetPath, pathSegments } from '#shared/packs/asset-deny-list';
import { isImagePack, isValidPackId } from '#shared/packs/pack-ids';

const isPlainName = (segment: string) => /^[a-z0-9._ -]+$/i.test(segment) && segment !== '..';

/** Checks the request without reading the disk. */
export function isDeniedPackRequest(packId: string, path: string): boolean {
  if (!isValidPackId(packId)) return true;
  if (!isImagePack(packId.toLowerCase())) return false;
  const segments = pathSegments(path);
  if (segments.length < 2 || !segments.every(isPlainName)) return true;
  const [folder = '', ...names] = segments;
  switch (folder.toLowerCase()) {
    case 'backgrounds':
      return isDeniedAssetPath(`backgrounds/${names.join('/')}`);
    case 'images': {
      const namesBelowHero = names.slice(1);
      return (
        namesBelowHero.length === 0 ||
        isDeniedAssetPath(`characters/${names.join('/')}`) ||
        isDeniedAssetPath(`shared/${namesBelowHero.join('/')}`)
      );
    }
    default:
      return true;
  }
}

/** Data packs contain no pictures. Files in their `images` folder were left by older versions. */
export function isDataPackImagesPath(packId: string, path: string): boolean {
  if (isImagePack(packId)) return false;
  const normalized = posix.normalize(`/${path.replaceAll('\\', '/')}`).toLowerCase();
  return normalized === '/images' || normalized.startsWith('/images/');
}

/** Resolves a path within `base`. Returns null if it leads outside. */
export function resolveInsidePath(base: string, ...parts: string[]): string | null {
  const target = resolve(base, ...parts);
  const way = relative(base, target);
  return isAbsolute(way) || way === '..' || way.startsWith(`..${sep}`) ? null : target;
}

export function resolvePackFile(packsDir: string, packId: string, path: string): string | null {
  return isValidPackId(packId) ? resolveInsidePath(join(packsDir, packId), `./${path}`) : null;
}

/** Returns the names in a path for use in a URL of the service, or null if one of them is unsafe. */
export function safePathSegments(hero: string, rest: string): string[] | null {
  const segments = `${hero}/${rest}`.split('/');
  const isSafe = (segment: string) => !['', '.', '..'].includes(segment) && !segment.includes('\\');
  return segments.every(isSafe) ? segments : null;
}

export function isValidPackFileName(name: unknown): name is string {
  return typeof name === 'string' && !['', '.', '..'].includes(name) && !/[\\/]/.test(name);
}

const OTHER_IMAGE_TYPE: Readonly<Record<string, string>> = { '.jpg': '.png', '.png': '.jpg' };

/**
 * Returns the file and its alternative with the other image type. Pictures are published as JPEG or PNG, and the page
 * doesn't know which.
 */
export function withOtherImageType(file: string | null): string[] {
  if (file === null) return [];
  const type = extname(file);
  const otherType = ownValue(OTHER_IMAGE_TYPE, type);
  return otherType ? [file, file.slice(0, -type.length) + otherType] : [file];
}
