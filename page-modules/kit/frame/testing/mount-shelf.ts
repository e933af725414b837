/*
 * Mounts a shelf with two tabs in `root` and returns a handle that closes it. One mutable `shelf`
 * object is the context for the drawing functions and event handlers of both tabs. Every draw
 * reads `shelf.tab` again to pick the tab to show.
 */
import { type HostApi, hostRequest } from '#modules/kit/frame/host-api';
import { pageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { tabs } from '#modules/kit/pieces/tabs';
import { gamesTab } from './games-tab';
import { lendingTab } from './lending-tab';
import type { Shelf } from './shelf';

const TABS = { games: gamesTab, lending: lendingTab };

const on = pageEvents<Shelf>()({
  actions: {
    open({ tab }: { tab: Shelf['tab'] }, shelf) {
      shelf.tab = tab;
      // Not awaited: the handler ends at once, while the tab loads on its own.
      void TABS[tab].load(shelf);
    },
  },
});

/** A small page module with two tabs. It serves as test subject for `PageFrame` and as a template for new modules. */
export function mountShelf(root: HTMLElement, { api }: { api: HostApi }): { unmount(): void } {
  const frame = new PageFrame(root);
  const shelf: Shelf = {
    frame,
    api: hostRequest(api),
    tab: 'games',
    games: null,
    gamesFailed: false,
    search: '',
    refresh: () => gamesTab.load(shelf),
  };
  frame.show(shelf, {
    draw: () =>
      tabs(
        {
          name: 'shelf',
          label: 'Shelf',
          tabs: [
            { value: 'games', label: gamesTab.label, count: shelf.games?.length },
            { value: 'lending', label: lendingTab.label },
          ],
          value: shelf.tab,
          on: (tab) => on.action('open', { tab }),
        },
        TABS[shelf.tab].draw(shelf),
      ),
    events: [on, gamesTab.on, lendingTab.on],
  });
  // The games load whichever tab comes next, because the lending form needs them too and its own
  // `load` does nothing.
  void gamesTab.load(shelf);
  return { unmount: () => frame.close() };
}
