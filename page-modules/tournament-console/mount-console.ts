/*
 * Mounts the console in an element of the host page and switches between its views. `mount` makes
 * one `Console` object that the views share, and a view takes its frame from `newFrame`, which
 * closes the one before. A switch first tells the host through `navigate` and then enters the
 * view.
 */
import { PageFrame } from '#modules/kit/frame/page-frame';
import { tellUnsaved } from '#modules/kit/frame/unsaved';
import { ownValue, recordOf } from '#shared/lib/records';
import type { Console } from './console';
import { type ConsoleMountOptions, type ConsoleView, consoleHost } from './console-host';
import { loadConsoleTournament } from './desk/load-console-tournament';
import { showList } from './list/list';
import { showWizard } from './wizard/show-wizard';
import './console.css';

const VIEWS: Record<ConsoleView, (console: Console, tournamentId: string) => void> = {
  list: showList,
  create: showWizard,
  console: loadConsoleTournament,
};

/** Mounts the tournament console in an element of the host page. */
function mount(
  root: HTMLElement | null | undefined,
  options?: ConsoleMountOptions | null,
): { unmount(): void } {
  if (!root) throw new Error('tournamentConsole.mount requires an element');
  const given = recordOf(options);
  const host = consoleHost(given);
  const { view = 'list', tournamentId, section } = recordOf(given.initial);

  let frame = new PageFrame(root);
  let isMounted = true;
  let isSwitching = false;
  const enterConsoleView = (next: ConsoleView, id = '') => {
    // A view name that isn't in `VIEWS` leads to the list.
    if (isMounted) (ownValue(VIEWS, next) ?? showList)(console, id);
  };
  // Hides the global `console` within `mount`. `enterConsoleView` uses this constant, so it can't
  // be called any earlier.
  const console: Console = {
    host,
    switchConsoleView(next, id) {
      if (!isMounted) return;
      // `host.navigate` may make the host ask about unsaved changes. Report none: the page being left has been saved,
      // or what it showed is gone.
      isSwitching = true;
      host.navigate(next, ...(id ? [id] : []));
      isSwitching = false;
      // `navigate` may have unmounted the console in the meantime, which is why `enterConsoleView`
      // checks `isMounted` again.
      enterConsoleView(next, id);
    },
    newFrame() {
      frame.close();
      frame = new PageFrame(root);
      return frame;
    },
    activeTab: 'run',
    heroRoster: [],
    focusSection: section === 'hosting' ? section : null,
  };
  // Reads the variable `frame` on each call, so the answer comes from the current frame and not
  // from the first one.
  tellUnsaved(root, () => (isSwitching ? null : frame.unsaved()));
  enterConsoleView(view, tournamentId);
  return {
    unmount() {
      isMounted = false;
      frame.close();
    },
  };
}

export const tournamentConsole = { mount };

declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    tournamentConsole: typeof tournamentConsole;
  }
}
