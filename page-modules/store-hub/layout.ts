import { fitStages } from './kit/fit-stages';
import type { StoreHubShell } from './store-hub';

/** From the least room on. Pages read them too: "narrow" and "stack" show one thing below the other. */
const LAYOUTS = ['narrow', 'stack', 'compact'] as const;

function layoutFor(surface: string, width: number): (typeof LAYOUTS)[number] | null {
  if (surface === 'mobile') return 'narrow';
  if (width <= 0) return null;
  if (width < 560) return 'stack';
  return width < 760 ? 'compact' : null;
}

/** Marks the hub by the room that it has. */
export function followRoom({ frame: { root, listeners }, services: { surface } }: StoreHubShell): void {
  const mark = () => {
    const layout = layoutFor(surface, root.clientWidth || window.innerWidth);
    for (const name of LAYOUTS) root.classList.toggle(`qlmr-sh--${name}`, name === layout);
  };
  mark();
  // In a frame of its own, since the hub changes its height by it.
  let frame = 0;
  const observer = new ResizeObserver(() => {
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(() => {
      mark();
      fitStages(root);
    });
  });
  observer.observe(root);
  listeners.add(() => {
    observer.disconnect();
    cancelAnimationFrame(frame);
  });
  followStages(root, listeners);
}

/** Fits TVs that a page draws, also where it comes from elsewhere and never asks for it. */
function followStages(root: HTMLElement, listeners: StoreHubShell['frame']['listeners']): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const observer = new MutationObserver(() => {
    timer ??= setTimeout(() => {
      timer = undefined;
      fitStages(root);
    }, 16);
  });
  observer.observe(root, { childList: true, subtree: true });
  listeners.add(() => {
    observer.disconnect();
    clearTimeout(timer);
  });
}
