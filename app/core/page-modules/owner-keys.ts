import { ownValue } from '#shared/lib/records';
import { desktopBridge } from '../device/desktop-bridge';
import { useAuthStore } from '../session/auth-store';

/**
 * The service hands a key to whoever creates a tournament, which stands for its owner. The main process keeps them for
 * each player in a file that nobody else can read.
 */

async function ownerKeys(): Promise<Readonly<Record<string, string>>> {
  const { playerId } = useAuthStore.getState();
  const keys = playerId && desktopBridge()?.ownerKeys.list(playerId);
  return (await Promise.resolve(keys).catch(() => null)) || {};
}

/** The key of the tournament that a request with this path is about, if it is known here. */
export async function ownerKeyForPath(path: string): Promise<string | undefined> {
  const [, id] = /^\/tournament\/tournaments\/([^/?]+)/.exec(path) ?? [];
  return id && ownValue(await ownerKeys(), decodeURIComponent(id));
}

/** Tries to: without its key a tournament is still its owner's by their account. */
export async function saveOwnerKey(tournamentId: string, ownerKey: string): Promise<void> {
  const { playerId } = useAuthStore.getState();
  if (!playerId || !tournamentId || !ownerKey) return;
  await desktopBridge()
    ?.ownerKeys.save(playerId, tournamentId, ownerKey)
    .catch(() => {});
}
