import { moveFocus } from '#modules/kit/dom/arrow-focus';
import { menuPosition } from '#modules/kit/dom/menu-position';
import type { ListenerBag } from './listener-bag';
import { delegateOwn } from './page-root';

const ITEMS = '[role^="menuitem"]';

/** Positions the popover menus of a page module when they open, and adds keyboard navigation. */
export function leadMenus(root: HTMLElement, listeners: ListenerBag): void {
  listeners.on(root, 'toggle', ({ target }) => target instanceof HTMLElement && open(target), true);
  delegateOwn(root, listeners, 'click', `[popover] > ${ITEMS}`, (item) => hide(item.parentElement));
  delegateOwn(root, listeners, 'keydown', '[popover][role="menu"]', (menu, event) => {
    const { key } = event;
    if (key === 'ArrowDown' || key === 'ArrowUp') {
      moveFocus({ key, currentTarget: menu, preventDefault: () => event.preventDefault() }, ITEMS);
    } else if (key === 'Escape') {
      // Keep Escape from also closing the dialog around the menu.
      event.preventDefault();
      event.stopPropagation();
      hide(menu);
    }
  });
}

function hide(menu: HTMLElement | null): void {
  // Hosts may run in browsers without popovers.
  if (menu && 'hidePopover' in menu) menu.hidePopover();
}

function open(menu: HTMLElement): void {
  const trigger = document.querySelector(`[popovertarget="${CSS.escape(menu.id)}"]`);
  if (!trigger || !menu.matches('[role="menu"]:popover-open')) return;
  const size = { width: menu.offsetWidth, height: menu.offsetHeight };
  const viewport = { width: window.innerWidth, height: window.innerHeight };
  const { top, left } = menuPosition(trigger.getBoundingClientRect(), size, viewport, 'right');
  Object.assign(menu.style, { top: `${top}px`, left: `${left}px` });
  menu.querySelector<HTMLElement>(`${ITEMS}:not(:disabled)`)?.focus();
  // The menu doesn't scroll with its trigger, so close it.
  const close = ({ target }: Event) => {
    if (target instanceof Node && !menu.contains(target)) hide(menu);
  };
  document.addEventListener('scroll', close, { capture: true, once: true });
}
