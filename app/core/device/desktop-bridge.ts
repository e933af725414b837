import type { DesktopBridge } from '#shared/bridge/protocol';
import { isMainWindow } from './which-window';

/** The functions of the desktop application, or null if the page runs in a plain browser. */
export function desktopBridge(): DesktopBridge | null {
  return (globalThis as { desktopBridge?: DesktopBridge }).desktopBridge ?? null;
}

/** Opens a URL in the player's own browser. */
export function openExternalLink(url: string): void {
  const bridge = desktopBridge();
  if (bridge) void bridge.shell.openExternal(url);
  else window.open(url, '_blank', 'noopener,noreferrer');
}

/**
 * `bridge.window.close` always closes the main window, so other windows must close themselves: otherwise they would end
 * the match there.
 */
export function closeWindow(): void {
  const bridge = desktopBridge();
  if (bridge && isMainWindow()) void bridge.window.close();
  else window.close();
}
