import { join } from 'node:path';
import { resolveInsidePath, withOtherImageType } from './pack-paths';

/** The source folder that contains the built main process, and the current folder. */
const sourceTrees = () => [join(import.meta.dirname, '../..'), process.cwd()];

/** In development, files that aren't in an installed pack are read from these places, in this order. */
export function developmentFiles(packId: string, path: string, heroImage: string[] | null): string[] {
  const inTrees = (folder: string, file: string) =>
    sourceTrees().flatMap((tree) => withOtherImageType(resolveInsidePath(join(tree, folder), `./${file}`)));
  const publicFile = resolveInsidePath(join(process.cwd(), 'app/public'), `./${path}`);
  return [
    ...(heroImage ? inTrees('assets/extracted/characters', heroImage.join('/')) : []),
    ...inTrees(`packs/${packId}`, path),
    ...(publicFile ? [publicFile] : []),
  ];
}
