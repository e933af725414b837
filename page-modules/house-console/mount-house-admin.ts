/*
 * Mounts the House console into an element of the host page and holds its state. A single console
 * object keeps the House id, the open tab and the desk, which is the state that tabs work with and
 * which is created once the House has loaded. A refresh fetches the House, creates or updates the
 * desk and then lets the current tab load its own data; switching tabs goes straight to that last
 * step. Without a House id nothing is fetched.
 */
import { askBeforeLeaving } from '#modules/kit/frame/ask-before-leaving';
import { said, say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { handlerIn, type PageEvents } from '#modules/kit/frame/page-events';
import { PageFrame } from '#modules/kit/frame/page-frame';
import { hubApiErrorText } from '#modules/organizer-hub/change';
import { House } from '#shared/api/houses';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { consoleEvents, currentSubView, drawConsole } from './draw-console';
import { foundingEvents } from './found-house';
import type { HouseConsole } from './house-console';
import { HOUSE, type HouseDesk } from './house-desk';
import { type HouseAdminOptions, houseHost } from './house-host';
import { HOUSE_TABS } from './tab-table';
import { leaveFeed } from './tabs/feed';
import '#modules/organizer-hub/hub.css';
import './house-console.css';

/** Only one console can be open at a time. */
let live: PageFrame | null = null;

/** Closes the previous console and opens a new one, or the form to found a House. */
function mount(root: HTMLElement | null | undefined, options?: HouseAdminOptions | null) {
  if (!root) throw new Error('houseAdmin.mount requires an element');
  // `live` isn't reset by unmount, so a later mount closes the same frame again, and `close` has
  // to tolerate that.
  live?.close();
  const frame = createHouseAdmin(root, recordOf(options));
  live = frame;
  return { unmount: () => frame.close() };
}

function createHouseAdmin(root: HTMLElement, options: HouseAdminOptions): PageFrame {
  const frame = new PageFrame(root);
  const host = houseHost(options);

  const console: HouseConsole = {
    frame,
    host,
    houseId: (options.view === 'manage' && textOf(options.houseId)) || null,
    isDisbanded: false,
    desk: null,
    error: '',
    tab: textOf(recordOf(options.initial).sub),

    openTab(tab) {
      const { desk } = console;
      if (!desk) return;
      // Set before the calls below, because they work out the tab to load and to report from the
      // console.
      console.tab = tab;
      leaveFeed(desk);
      void loadTab(desk);
      host.navigate('manage', currentSubView(console) ?? tab, { id: desk.house.id });
    },

    open(houseId) {
      // The id has to be in place before `refresh`, which returns at once while it is null.
      // Emptying the tab keeps the previous choice from carrying over.
      Object.assign(console, { houseId, tab: '' });
      host.navigate('manage', null, { id: houseId });
      void refresh();
    },
    refresh,
  };

  async function refresh(): Promise<void> {
    if (console.houseId === null) return;
    console.error = '';
    const path = `/groups/${encodeURIComponent(console.houseId)}`;
    const answer = await frame.ask(host.api('GET', path), 'house');
    // The House may have been disbanded while the request ran, which sets the id to null. Without
    // the second check, a late answer would bring the desk back.
    if (!answer || console.houseId === null) return;
    const brought = broughtBy(answer, House);
    if (brought) {
      const newest = { ...brought, id: console.houseId };
      const { desk } = console;
      // An existing desk is updated in place, because lists keep their loaded entries per desk
      // object. A new object on each refresh would lose them.
      console.desk = Object.assign(desk ?? newDesk(newest), { house: newest });
      // Copy the message that was shown before the House was loaded, for example after founding it.
      if (!desk) say(console.desk, HOUSE, said(console, HOUSE));
      await loadTab(console.desk);
      return;
    }
    // A successful answer that doesn't hold a House also ends up here, as "House not found."
    console.error = answer.ok ? 'House not found.' : hubApiErrorText(answer, 'Could not load the House');
  }

  const newDesk = (newest: House): HouseDesk => ({
    frame,
    host,
    house: newest,
    refresh,
    close() {
      // With no id and no desk, later refreshes, tab switches and tab events do nothing. The
      // message goes to the console because the desk it would otherwise belong to is gone.
      Object.assign(console, { houseId: null, isDisbanded: true, desk: null });
      say(console, HOUSE, { tone: 'neutral', text: 'House disbanded.' });
    },
  });

  async function loadTab(desk: HouseDesk): Promise<void> {
    const tab = currentSubView(console);
    if (tab) await HOUSE_TABS[tab].load?.(desk);
  }

  const ofTab: PageEvents<HouseConsole> = {
    // Desk and tab are read for each event, since both change while this object stays registered.
    // The frame works with the console but tab handlers expect a desk, so the handler found is
    // wrapped to receive the desk.
    handlerOf(kind, control) {
      const { desk } = console;
      const tab = currentSubView(console);
      if (!desk || !tab) return;
      const handler = handlerIn(HOUSE_TABS[tab].on ?? [], kind, control);
      return handler && ((given) => handler(given, desk, control));
    },
  };

  frame.show(console, { draw: () => drawConsole(console), events: [consoleEvents, foundingEvents, ofTab] });
  askBeforeLeaving(frame, () => {
    const { desk } = console;
    // Asks all tabs, not just the open one. If several have unsaved input, the first in the order
    // of HOUSE_TABS supplies the question.
    const questions = desk ? Object.values(HOUSE_TABS).map((tab) => tab.unsaved?.(desk)) : [];
    return questions.find(Boolean) ?? null;
  });
  void refresh();
  return frame;
}

export const houseAdmin = { mount };
