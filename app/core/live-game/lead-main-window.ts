import { textOf } from '#shared/lib/texts';

const windows = new BroadcastChannel('qlmr.play');

/** Opens the path in the main window, which is the only one that drafts and matches are played in. */
export function leadMainWindow(path: string): void {
  windows.postMessage(path);
}

/** For the main window: hears where the others lead it, until the returned function is called. */
export function onLedByOtherWindow(go: (path: string) => void): () => void {
  const listen = ({ data }: MessageEvent) => go(textOf(data));
  windows.addEventListener('message', listen);
  return () => windows.removeEventListener('message', listen);
}
