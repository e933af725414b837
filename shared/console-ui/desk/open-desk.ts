/*
 * Turns a loaded record into a desk, the object that the tabs and sections of a tournament share,
 * and keeps it up to date. It is refreshed by polling and after changes, while the clock is
 * counted down each second in between.
 */
import { errorText } from '#shared/api/refusal';
import { TournamentRecord } from '#shared/api/tournaments';
import type { Console } from '#shared/console-ui/console';
import { tournamentPath } from '#shared/console-ui/console-links';
import { SECOND_MS } from '#shared/lib/dates';
import { learnServiceTime } from '#shared/lib/now';
import { askBeforeLeaving } from '#shared/ui/page-module/ask-before-leaving';
import { type ApiResult, broughtBy } from '#shared/ui/page-module/host-api';
import { countDown, showTime } from './clock';
import type { Desk } from './desk';
import { drawDesk, frameEvents } from './draw-desk';
import { loadEventTitle } from './event-link';
import { allowedTab, CONSOLE_TABS, currentTab, openTab } from './tabs';

const CONSOLE_POLL_MS = 5000;

const LOAD_FAILED = 'Could not load tournament';

/** The record, or the text that says why there is none. */
export function tournamentIn(answer: ApiResult): TournamentRecord | string {
  // An answer can succeed and still hold no usable record; it then gets the general text, not one
  // from its data.
  const failure = answer.ok ? LOAD_FAILED : errorText(answer.data, LOAD_FAILED);
  return broughtBy(answer, TournamentRecord) ?? failure;
}

/** Shows a tournament, and whatever changes in it from now on. */
export function openDesk(console: Console, tournament: TournamentRecord): Desk {
  hearTime(tournament);
  const frame = console.newFrame();
  const path = tournamentPath(tournament.id);
  // `rest` is added to the tournament's own path, so an empty one addresses the record itself.
  const api: Desk['api'] = (method, rest, body) => console.host.api(method, path + rest, body);
  const desk: Desk = {
    console,
    frame,
    tournament,
    triedAccent: null,
    api,
    async refresh() {
      const answer = await frame.ask(api('GET', ''), 'tournament');
      const found = answer && tournamentIn(answer);
      // A failed refresh keeps the last good record on screen.
      if (!found || typeof found === 'string') return;
      // The record is replaced, not altered, so code that waits for something should read
      // `desk.tournament` again afterwards.
      desk.tournament = found;
      hearTime(found);
      // The viewer may have lost the rights that it takes.
      if (allowedTab(desk) !== console.activeTab) openTab(desk, allowedTab(desk));
      void loadEventTitle(desk);
      for (const section of currentTab(desk).sections) void section.follow?.(desk);
    },
    openTab: (id) => openTab(desk, id),
  };
  // Sections of all tabs, not just the open one: events are registered once, and unsaved input in
  // a hidden tab counts too.
  const sections = Object.values(CONSOLE_TABS).flatMap((tab) => tab.sections);
  frame.show(desk, {
    draw: () => drawDesk(desk),
    events: [frameEvents, ...sections.flatMap(({ on }) => on ?? [])],
    afterDraw: () => showTime(desk),
  });
  // The first section with something unsaved supplies the text; null means that there is nothing
  // to ask.
  askBeforeLeaving(frame, () => sections.map(({ unsaved }) => unsaved?.(desk)).find(Boolean) ?? null);
  frame.every(CONSOLE_POLL_MS, desk.refresh);
  frame.every(SECOND_MS, () => countDown(desk));
  void loadEventTitle(desk);
  openTab(desk, allowedTab(desk));
  return desk;
}

/** Consoles within other hosts hear the service's time from here alone. */
function hearTime({ timer }: TournamentRecord): void {
  if (timer.serverNow) learnServiceTime(timer.serverNow);
}
