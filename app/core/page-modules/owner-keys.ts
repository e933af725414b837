import { useAuthStore } from '../session/auth-store';

/**
 * The service hands a key to whoever creates a tournament, which stands for its owner. They are kept for each player
 * in the browser's files, which no other user of the computer can read.
 */
const openKeys = () => caches.open('vyr_owner_keys');

/** Only the name of an entry there; null when nobody is signed in. */
function placeOf(tournamentId: string): string | null {
  const { playerId } = useAuthStore.getState();
  const names = [playerId ?? '', tournamentId];
  return names.includes('') ? null : `https://owner-keys.invalid/${names.map(encodeURIComponent).join('/')}`;
}

/** The key of the tournament that a request with this path is about, if it is known here. A broken path rejects. */
export async function ownerKeyForPath(path: string): Promise<string | undefined> {
  const [, id = ''] = /^\/tournament\/tournaments\/([^/?]+)/.exec(path) ?? [];
  const place = placeOf(decodeURIComponent(id));
  try {
    return place === null ? undefined : await (await (await openKeys()).match(place))?.text();
  } catch {
    // Without it the tournament is still its owner's by their account.
    return undefined;
  }
}

/** Tries to. */
export async function saveOwnerKey(tournamentId: string, ownerKey: string): Promise<void> {
  const place = placeOf(tournamentId);
  if (place === null || !ownerKey) return;
  try {
    await (await openKeys()).put(place, new Response(ownerKey));
  } catch {}
}
