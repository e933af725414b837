import type { DesktopBridge } from '#shared/bridge/protocol';
import { isMainWindow } from './which-window';

/** The desktop application's own functions, or null where the page runs in a plain browser. */
export function desktopBridge(): DesktopBridge | null {
  return (globalThis as { desktopBridge?: DesktopBridge }).desktopBridge ?? null;
}

/** Opens an address of the outside world in the player's own browser. */
export function openExternalLink(url: string): void {
  const bridge = desktopBridge();
  if (bridge) void bridge.shell.openExternal(url);
  else window.open(url, '_blank', 'noopener,noreferrer');
}

/** The desktop closes the main window, whichever asks: one that was opened beside a match must not end the match. */
export function closeWindow(): void {
  const bridge = desktopBridge();
  if (bridge && isMainWindow()) void bridge.window.close();
  else window.close();
}
