import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { menu } from '#modules/kit/pieces/menu';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { attributes, html, type Markup } from '#shared/lib/markup';

/** `id` of the player or team whose menu is open; "" for none. */
const opened = kept(() => ({ id: '' }));

export const rowMenuEvents = pageEvents<Desk>()({
  actions: {
    'player-row-menu'({ id }: { id: string }, desk) {
      const state = opened(desk);
      state.id = state.id === id ? '' : id;
    },
  },
});

const menuIdOf = (id: string) => `tn-more-${id}`;

/** Selector of the button that opens the menu of a player or team. */
export const menuButtonOf = (id: string) => `[popovertarget="${CSS.escape(menuIdOf(id))}"]`;

/**
 * Closes the open menu after a choice, a click elsewhere or Escape. Escape also returns the focus to the menu's button.
 */
export function followRowMenu(desk: Desk): void {
  const { listeners, root } = desk.frame;
  const state = opened(desk);
  const close = () => {
    if (state.id === '') return;
    state.id = '';
    desk.frame.redraw();
  };
  listeners.on(document, 'click', ({ target }) => {
    const place = target instanceof Element ? target : null;
    const isWithin = place?.closest('[data-role="row-menu"], [data-action="player-row-menu"]');
    if (!isWithin || place?.closest('[role="menuitem"]')) close();
  });
  // The browser can close the popover on its own, e.g. on scrolling.
  const onToggle = (event: Event) => {
    const isClosed = 'newState' in event && event.newState === 'closed';
    if (isClosed && event.target instanceof Element && event.target.id === menuIdOf(state.id)) close();
  };
  listeners.on(root, 'toggle', onToggle, true);
  listeners.on(document, 'keydown', ({ key }) => {
    if (key !== 'Escape' || state.id === '') return;
    const button = root.querySelector<HTMLElement>(menuButtonOf(state.id));
    close();
    button?.focus();
  });
}

/** The menu of actions for a player or team. */
export function rowMenu(desk: Desk, id: string, name: string, drawItems: () => readonly Markup[]): Markup {
  const isOpen = opened(desk).id === id;
  return menu(
    {
      id: menuIdOf(id),
      label: `More actions for ${name}`,
      menuLabel: `Actions for ${name}`,
      role: 'row-menu',
      trigger: '⋯',
      on: html`${rowMenuEvents.action('player-row-menu', { id })}${attributes({ 'aria-expanded': String(isOpen) })}`,
    },
    isOpen ? drawItems() : null,
  );
}
