import type { RefObject } from 'react';

export function toggleElementFullscreen({ current: element }: RefObject<HTMLElement | null>): void {
  if (!element) return;
  const isShown = document.fullscreenElement === element;
  // Refused without a click of the player's, and then everything stays as it is.
  (isShown ? document.exitFullscreen() : element.requestFullscreen()).catch(() => {});
}
