import { desktopBridge } from './desktop-bridge';

/**
 * What is removed from the storage stays in the browser's files for weeks, unless the storage is cleared as a whole.
 * So it is, the browser's cache with it, and what remains on this device is put back.
 */
export async function eraseRemoved(): Promise<void> {
  const bridge = desktopBridge();
  if (!bridge) return;
  const remaining = Object.entries({ ...localStorage });
  const putBack = () => {
    for (const [key, value] of remaining) localStorage.setItem(key, value);
  };
  const cleared = new AbortController();
  const listen = ({ key }: StorageEvent) => key === null && putBack();
  window.addEventListener('storage', listen, { signal: cleared.signal });
  await bridge.storage.clear().catch(() => {});
  cleared.abort();
}
