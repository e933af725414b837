import { textOf } from '#shared/lib/texts';

const windows = new BroadcastChannel('qlmr.play');

/** Opens a path in the main window. Drafts and matches can only be played there. */
export function leadMainWindow(path: string): void {
  windows.postMessage(path);
}

/** For the main window: calls `go` when another window opens a path in it. Returns the function that stops that. */
export function onLedByOtherWindow(go: (path: string) => void): () => void {
  const listen = ({ data }: MessageEvent) => go(textOf(data));
  windows.addEventListener('message', listen);
  return () => windows.removeEventListener('message', listen);
}
