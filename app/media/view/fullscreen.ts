import type { RefObject } from 'react';

export function toggleElementFullscreen({ current: element }: RefObject<HTMLElement | null>): void {
  if (!element) return;
  const isShown = document.fullscreenElement === element;
  // The browser refuses fullscreen without a preceding click; then nothing changes.
  (isShown ? document.exitFullscreen() : element.requestFullscreen()).catch(() => {});
}
