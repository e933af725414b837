import { type Desk, kept } from '#shared/console-ui/desk/desk';
import type { Markup } from '#shared/lib/markup';
import { menu } from '#shared/ui/kit/menu';
import { pageEvents } from '#shared/ui/page-module/page-events';

const opened = kept(() => ({ id: '' }));

export const rowMenuEvents = pageEvents<Desk>()({
  actions: {
    'player-row-menu'({ id }: { id: string }, desk) {
      opened(desk).id = id;
    },
  },
});

const menuIdOf = (id: string) => `tn-more-${id}`;

/** Finds the button that opens the menu of a player or a team. */
export const menuButtonOf = (id: string) => `[popovertarget="${CSS.escape(menuIdOf(id))}"]`;

/** What can be done about a player or a team. */
export function rowMenu(desk: Desk, id: string, name: string, drawItems: () => readonly Markup[]): Markup {
  const on = rowMenuEvents.action('player-row-menu', { id });
  return menu(
    { id: menuIdOf(id), label: `More actions for ${name}`, trigger: '⋯', on },
    opened(desk).id === id ? drawItems() : null,
  );
}
