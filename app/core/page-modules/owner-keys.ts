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

/** The key that is known for the tournament whose path this is. */
export async function ownerKeyHeader(path: string): Promise<Record<string, string>> {
  const [, id] = /^\/tournament\/tournaments\/([^/?]+)/.exec(path) ?? [];
  const key = id && ownValue(await ownerKeys(), decodeURIComponent(id));
  return key ? { 'x-organizer-key': key } : {};
}

/** Tries to: without its key a tournament is still its owner's by their account. */
export async function saveOwnerKey(tournamentId: string, ownerKey: string): Promise<void> {
  const { playerId } = useAuthStore.getState();
  if (!playerId || !tournamentId || !ownerKey) return;
  await desktopBridge()
    ?.ownerKeys.save(playerId, tournamentId, ownerKey)
    .catch(() => {});
}
