import { join } from 'node:path';
import { resolveInsidePath, withOtherImageType } from './pack-paths';

/** The source tree around the built main process, and the one that the application was started in. */
const sourceTrees = () => [join(import.meta.dirname, '../..'), process.cwd()];

/** Where a development build finds what no installed pack holds yet, the best place first. */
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
