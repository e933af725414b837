/*
 * Tracks whether the broadcast window is open and lets a component open or close it through the
 * desktop bridge. Without a bridge it stays closed and both methods do nothing.
 */
import { useEffect, useState } from 'react';
import { desktopBridge } from '../../core/device/desktop-bridge';

/** Common capture resolutions of streaming software, in physical pixels. */
export const BROADCAST_WINDOW_SIZES = [
  { label: '1080p', width: 1920, height: 1080 },
  { label: '720p', width: 1280, height: 720 },
  { label: '4K', width: 3840, height: 2160 },
] as const;

/** `isOpen` is false until the main process has answered. */
export function useBroadcastWindow() {
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    const broadcast = desktopBridge()?.broadcast;
    if (!broadcast) return;
    // If the question fails, the window counts as closed.
    broadcast.isOpen().then(setOpen, () => {});
    // Also covers a window that wasn't closed through `close` below.
    return broadcast.onClosed(() => setOpen(false));
  }, []);

  return {
    isOpen,
    async open(width: number, height: number): Promise<void> {
      // Only a confirmed opening changes the state.
      if (await desktopBridge()?.broadcast?.open(width, height)) setOpen(true);
    },
    async close(): Promise<void> {
      await desktopBridge()?.broadcast?.close();
      setOpen(false);
    },
  };
}
