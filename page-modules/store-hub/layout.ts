import { fitStages } from './kit/fit-stages';
import type { StoreHubShell } from './store-hub';

/** From the narrowest. Also used in the pages' styles and code: "narrow" and "stack" have a single column. */
const LAYOUTS = ['narrow', 'stack', 'compact'] as const;

function layoutFor(surface: string, width: number): (typeof LAYOUTS)[number] | null {
  if (surface === 'mobile') return 'narrow';
  if (width <= 0) return null;
  if (width < 560) return 'stack';
  return width < 760 ? 'compact' : null;
}

/** Sets the class of the layout that fits the hub's width, and updates it on resize. */
export function followRoom({ frame: { root, listeners }, services: { surface } }: StoreHubShell): void {
  const mark = () => {
    const layout = layoutFor(surface, root.clientWidth || window.innerWidth);
    for (const name of LAYOUTS) root.classList.toggle(`qlmr-sh--${name}`, name === layout);
  };
  mark();
  // Deferred to the next frame: changing the layout changes the hub's size, which would trigger a "ResizeObserver loop"
  // error.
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

/** Scales TV screens whenever a page draws new ones, since registered pages of other hosts don't call `fitStages`. */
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
