import type { DesktopBridge, InstalledPack, PackManifest } from '#shared/bridge/protocol';

/** A pack on this computer; the game and the name are missing when its manifest can't be read. */
export interface InstalledGamePack extends InstalledPack, Pick<PackManifest, 'gameType' | 'name'> {}

export async function listInstalledPacks({
  packs,
}: DesktopBridge): Promise<ReadonlyMap<string, InstalledGamePack>> {
  const installed = await packs.listInstalled();
  const described = installed.map(async (pack) => {
    const manifest = await packs.readManifest(pack.id).catch(() => null);
    return [pack.id, { ...pack, gameType: manifest?.gameType, name: manifest?.name }] as const;
  });
  return new Map(await Promise.all(described));
}
