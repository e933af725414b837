import type { DesktopBridge, PackManifest } from '#shared/bridge/protocol';

/** An installed pack. `gameType` and `name` are undefined if its manifest can't be read. */
export interface InstalledGamePack extends Pick<PackManifest, 'id' | 'gameType' | 'name'> {
  version: string;
  path: string;
}

export async function listInstalledPacks({
  packs,
}: DesktopBridge): Promise<ReadonlyMap<string, InstalledGamePack>> {
  const installed = await packs.listInstalled();
  const described = installed.map(async ({ id, version, path }) => {
    const manifest = await packs.readManifest(id).catch(() => null);
    const { gameType, name } = manifest ?? {};
    // The version may be a number, which must not break the updates of the other packs.
    return [id, { id, version: String(version ?? ''), path, gameType, name }] as const;
  });
  return new Map(await Promise.all(described));
}
