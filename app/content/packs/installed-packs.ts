import type { DesktopBridge, PackManifest } from '#shared/bridge/protocol';

/** A pack on this computer; the game and the name are missing when its manifest can't be read. */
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
    // One pack with a number for its version must not keep the others from their updates.
    return [id, { id, version: String(version ?? ''), path, gameType, name }] as const;
  });
  return new Map(await Promise.all(described));
}
