import { moveFocus } from '#modules/kit/dom/arrow-focus';
import type { ListenerBag } from './listener-bag';
import { delegateOwn, ownElements } from './page-root';

/** Tab rows and similar lists that scroll horizontally when they are too narrow. */
const ROWS = '[data-tab-row]';

const CURRENT = '.on, [aria-selected="true"], [aria-current="page"]';

/** Room to keep visible beside the current tab, where its neighbours fade out. */
const MARGIN_PX = 40;

/**
 * Scrolls tab rows to their current tab when it changes, and marks with classes on which sides there is more to scroll
 * to. Call the returned function after each redraw.
 */
export function followTabRows(root: HTMLElement, listeners: ListenerBag): () => void {
  const shown = new WeakMap<Element, string>();
  const sizes = new ResizeObserver((changes) => {
    for (const { target } of changes) if (target instanceof HTMLElement) showCurrent(target);
  });
  listeners.add(() => sizes.disconnect());
  listeners.on(
    root,
    'scroll',
    ({ target }) => {
      if (target instanceof HTMLElement && target.matches(ROWS)) markEnds(target);
    },
    true,
  );
  // Arrow keys also select the tab that they focus.
  delegateOwn(root, listeners, 'keydown', '[role="tablist"]', (row, event) => {
    if (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight') return;
    moveFocus(
      { key: event.key, currentTarget: row, preventDefault: () => event.preventDefault() },
      '[role="tab"]',
    )?.click();
  });
  return () => {
    for (const row of ownElements(root, ROWS)) {
      if (!shown.has(row)) sizes.observe(row);
      const text = row.querySelector(CURRENT)?.textContent ?? '';
      if (shown.get(row) === text) markEnds(row);
      else showCurrent(row);
      shown.set(row, text);
    }
  };
}

function showCurrent(row: HTMLElement): void {
  const current = row.querySelector<HTMLElement>(CURRENT);
  if (current) scrollTo(row, current);
  markEnds(row);
}

function scrollTo(row: HTMLElement, tab: HTMLElement): void {
  const [outer, inner] = [row.getBoundingClientRect(), tab.getBoundingClientRect()];
  const before = inner.left - MARGIN_PX - outer.left;
  const after = inner.right + MARGIN_PX - outer.right;
  row.scrollLeft += Math.min(before, 0) || Math.max(after, 0);
}

function markEnds(row: HTMLElement): void {
  const hidden = row.scrollWidth - row.clientWidth;
  row.classList.toggle('has-fade-l', hidden > 1 && row.scrollLeft > 1);
  row.classList.toggle('has-fade-r', hidden > 1 && row.scrollLeft < hidden - 1);
}
