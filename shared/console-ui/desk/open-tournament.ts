/*
 * Loads one tournament behind a loading or failure notice, then builds the desk in a second frame
 * and keeps it current. The desk object is the state shared by drawing, timers and sections: each
 * refresh puts the new record and clock skew into it before the tab is checked and the current
 * sections follow. Both the first load and the refresh read their answers through tournamentIn,
 * which gives either a record or a message.
 */
import { errorText } from '#shared/api/refusal';
import { TournamentRecord } from '#shared/api/tournaments';
import type { Console } from '#shared/console-ui/console';
import { html } from '#shared/lib/markup';
import { heading } from '#shared/ui/kit/heading';
import { failed, loading } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { type ApiResult, broughtBy } from '#shared/ui/page-module/host-api';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { countDown, showTime } from './clock';
import type { Desk } from './desk';
import { drawDesk, frameEvents } from './draw-desk';
import { loadEventTitle } from './event-link';
import { currentTab, leaveClosedTab, openTab, TABS } from './tabs';

const REFRESH_MS = 5000;
const SECOND_MS = 1000;

const LOAD_FAILED = 'Could not load tournament';

interface Opening {
  problem: string | null;
  load(): Promise<void>;
}

const on = pageEvents<Opening>()({ actions: { reload: (_, opening) => opening.load() } });

/** Loads a tournament, and opens it once it has come. */
export function openTournament(console: Console, id: string): void {
  const frame = console.newFrame();
  const path = `/tournament/tournaments/${encodeURIComponent(id)}`;
  const opening: Opening = {
    problem: null,
    async load() {
      // Clearing the last problem lets the panel draw the loading notice again during another try.
      opening.problem = null;
      const answer = await frame.ask(console.host.api('GET', path));
      if (!answer) return;
      const found = tournamentIn(answer);
      if (typeof found === 'string') opening.problem = found;
      else openDesk(console, path, found);
    },
  };
  frame.show(opening, {
    draw: () => html`
      ${heading('Tournament', { eyebrow: 'Host', tone: 'teal' })}
      ${panel({}, opening.problem ? failed(opening.problem, on.action('reload')) : loading())}`,
    events: [on],
  });
  void opening.load();
}

/** The record, or the text that says why there is none. */
function tournamentIn(answer: ApiResult): TournamentRecord | string {
  // An answer that is ok but brings no usable record still needs a message, so it gets the general
  // one.
  const failure = answer.ok ? LOAD_FAILED : errorText(answer.data, LOAD_FAILED);
  return broughtBy(answer, TournamentRecord) ?? failure;
}

function openDesk(console: Console, path: string, tournament: TournamentRecord): void {
  const frame = console.newFrame();
  // Paths are relative to this tournament: '/branding' is added to its own path, and '' asks for
  // the record itself.
  const api: Desk['api'] = (method, rest, body) => console.host.api(method, path + rest, body);
  const desk: Desk = {
    console,
    frame,
    tournament,
    clockSkewMs: clockSkew(tournament),
    triedAccent: null,
    api,
    async refresh() {
      // Only the newest of all counts, whoever asked.
      const answer = await frame.ask(api('GET', ''), 'tournament');
      const found = answer && tournamentIn(answer);
      // A refresh that fails leaves the last good record standing, and the next one tries again.
      if (!found || typeof found === 'string') return;
      desk.tournament = found;
      desk.clockSkewMs = clockSkew(found);
      leaveClosedTab(desk);
      void loadEventTitle(desk);
      for (const section of currentTab(desk).sections) void section.follow?.(desk);
    },
  };
  // Events are registered once for the sections of every tab, since the tab can change later
  // without another call of show.
  const tabEvents = Object.values(TABS).flatMap(({ sections }) => sections.flatMap(({ on }) => on ?? []));
  frame.show(desk, {
    draw: () => drawDesk(desk),
    events: [frameEvents, ...tabEvents],
    afterDraw: () => showTime(desk),
  });
  frame.every(REFRESH_MS, desk.refresh);
  frame.every(SECOND_MS, () => countDown(desk));
  void loadEventTitle(desk);
  // Opening the tab that is already set runs the enter of its sections; leaveClosedTab then
  // replaces it if the viewer may not see it.
  openTab(desk, console.tab);
  leaveClosedTab(desk);
}

function clockSkew({ timer }: TournamentRecord): number {
  // Added to the browser's clock, this gives the server's: serverNow 10500 read at 10000 here is a
  // skew of 500.
  return timer.serverNow ? timer.serverNow - Date.now() : 0;
}
