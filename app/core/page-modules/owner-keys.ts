import { useAuthStore } from '../session/auth-store';

/**
 * When a player creates a tournament, the service returns a key that proves the ownership. The keys are kept for each
 * player in the browser's Cache Storage, whose files other users of the computer can't read.
 */
const openKeys = () => caches.open('vyr_owner_keys');

/** The cache key of an entry; no request is sent to this URL. Null if nobody is signed in. */
function placeOf(tournamentId: string): string | null {
  const { playerId } = useAuthStore.getState();
  const names = [playerId ?? '', tournamentId];
  return names.includes('') ? null : `https://owner-keys.invalid/${names.map(encodeURIComponent).join('/')}`;
}

/** The owner key for the tournament in an API path, if there is one. Rejects for an invalid path. */
export async function ownerKeyForPath(path: string): Promise<string | undefined> {
  const [, id = ''] = /^\/tournament\/tournaments\/([^/?]+)/.exec(path) ?? [];
  const place = placeOf(decodeURIComponent(id));
  try {
    return place === null ? undefined : await (await (await openKeys()).match(place))?.text();
  } catch {
    // The key isn't required: the service also knows the owner by their account.
    return undefined;
  }
}

/** Saves the key if possible. Ignores errors, because the key isn't required. */
export async function saveOwnerKey(tournamentId: string, ownerKey: string): Promise<void> {
  const place = placeOf(tournamentId);
  if (place === null || !ownerKey) return;
  try {
    await (await openKeys()).put(place, new Response(ownerKey));
  } catch {}
}
