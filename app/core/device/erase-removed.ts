import { recordOf } from '#shared/lib/records';
import { desktopBridge } from './desktop-bridge';

/** Only the name of an entry in the browser's own files. */
const COPY = 'https://settings.invalid/';

function putBack(entries: object): void {
  for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
}

async function copySettings(): Promise<void> {
  const files = await caches.open('settings');
  await files.put(COPY, Response.json({ ...localStorage }));
}

/**
 * What is removed from the storage stays in the browser's files for weeks, unless the storage is cleared as a whole.
 * So it is, the browser's cache with it, and what remains on this device is put back.
 */
export async function eraseRemoved(): Promise<void> {
  const bridge = desktopBridge();
  if (!bridge) return;
  // What is put back is written down seconds later, and the application may be killed before. A full disk must not
  // keep the player's traces from going.
  await copySettings().catch(() => {});
  const remaining = { ...localStorage };
  const cleared = new AbortController();
  const listen = ({ key }: StorageEvent) => key === null && putBack(remaining);
  window.addEventListener('storage', listen, { signal: cleared.signal });
  await bridge.storage.clear().catch(() => {});
  cleared.abort();
}

/** For a start after the application was killed in between. */
export async function restoreSettings(): Promise<void> {
  if (!desktopBridge() || localStorage.length > 0) return;
  const copy = await caches.match(COPY);
  putBack(recordOf(await copy?.json()));
  if (localStorage.length > 0) location.reload();
}
