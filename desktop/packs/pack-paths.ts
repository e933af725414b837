import { extname, isAbsolute, join, posix, relative, resolve, sep } from 'node:path';
import { ownValue } from '#shared/lib/records';
import { isDeniedAssetPath, pathSegments } from '#shared/packs/asset-deny-list';
import { isImagePack, isValidPackId } from '#shared/packs/pack-ids';

const isPlainName = (segment: string) => /^[a-z0-9._ -]+$/i.test(segment) && segment !== '..';

/** Whether a request is refused before the disk is looked at. */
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

/** Data packs have no pictures; what lies in their `images` was left by older versions. */
export function isDataPackImagesPath(packId: string, path: string): boolean {
  if (isImagePack(packId)) return false;
  const normalized = posix.normalize(`/${path.replaceAll('\\', '/')}`).toLowerCase();
  return normalized === '/images' || normalized.startsWith('/images/');
}

/** The parts resolved against the folder, or null when they lead out of it. */
export function resolveInsidePath(base: string, ...parts: string[]): string | null {
  const target = resolve(base, ...parts);
  const way = relative(base, target);
  return isAbsolute(way) || way === '..' || way.startsWith(`..${sep}`) ? null : target;
}

export function resolvePackFile(packsDir: string, packId: string, path: string): string | null {
  return isValidPackId(packId) ? resolveInsidePath(join(packsDir, packId), `./${path}`) : null;
}

/** The names along a path that may become a part of a server address, or null. */
export function safePathSegments(hero: string, rest: string): string[] | null {
  const segments = `${hero}/${rest}`.split('/');
  const isSafe = (segment: string) => !['', '.', '..'].includes(segment) && !segment.includes('\\');
  return segments.every(isSafe) ? segments : null;
}

export function isValidPackFileName(name: unknown): name is string {
  return typeof name === 'string' && !['', '.', '..'].includes(name) && !/[\\/]/.test(name);
}

const OTHER_IMAGE_TYPE: Readonly<Record<string, string>> = { '.jpg': '.png', '.png': '.jpg' };

/** Where to look for a file, if anywhere: pictures are published as JPEG or PNG, and who asks can't know which. */
export function withOtherImageType(file: string | null): string[] {
  if (file === null) return [];
  const type = extname(file);
  const otherType = ownValue(OTHER_IMAGE_TYPE, type);
  return otherType ? [file, file.slice(0, -type.length) + otherType] : [file];
}
