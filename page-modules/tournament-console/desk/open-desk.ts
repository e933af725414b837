import { askBeforeLeaving } from '#modules/kit/frame/ask-before-leaving';
import { type ApiResult, broughtBy, type HostApi } from '#modules/kit/frame/host-api';
import { confirmIn } from '#modules/kit/frame/questions';
import type { Console } from '#modules/tournament-console/console';
import { tournamentPath } from '#modules/tournament-console/console-links';
import { loadEntries } from '#modules/tournament-console/paid-entry/entries';
import { followRowMenu } from '#modules/tournament-console/tabs/players/row-menu';
import { demoCard } from '#modules/tournament-console/tabs/run/demo/demo-card';
import { takeoverScreens } from '#modules/tournament-console/tabs/run/screens/takeovers';
import { errorText } from '#shared/api/refusal';
import { TournamentRecord } from '#shared/api/tournaments';
import { SECOND_MS } from '#shared/lib/dates';
import { learnServiceTime } from '#shared/lib/now';
import { countDown, showTime } from './clock';
import type { Desk } from './desk';
import { drawDesk, frameEvents } from './draw-desk';
import { loadEventTitle } from './event-link';
import { allowedTab, CONSOLE_TABS, openTab } from './tabs';

const CONSOLE_POLL_MS = 5000;

const LOAD_FAILED = 'Could not load tournament';

/** Returns the record in an answer of the service, or the error text if there is none. */
export function tournamentIn(answer: ApiResult, id: string): TournamentRecord | string {
  const found = broughtBy(answer, TournamentRecord);
  return found ? { ...found, id } : answer.ok ? LOAD_FAILED : errorText(answer.data, LOAD_FAILED);
}

/** Shows a tournament and keeps it up to date by polling. */
export function openDesk(console: Console, tournament: TournamentRecord): Desk {
  hearTime(tournament);
  const frame = console.newFrame();
  const path = tournamentPath(tournament.id);
  const send: HostApi = console.host.api;
  const api: Desk['api'] = (method: string, rest: string, body?: unknown) => send(method, path + rest, body);
  let closeQuestion = () => {};
  const desk: Desk = {
    console,
    frame,
    tournament,
    triedAccent: null,
    api,
    async refresh() {
      const answer = await frame.ask(api('GET', ''), 'tournament');
      if (!answer?.status) return;
      const found = tournamentIn(answer, tournament.id);
      if (typeof found !== 'string') {
        desk.tournament = found;
        hearTime(found);
        // The viewer may have lost the right to see the open tab.
        if (allowedTab(desk) !== console.activeTab) openTab(desk, allowedTab(desk));
        void loadEventTitle(desk);
      }
      void loadEntries(desk);
    },
    openTab: (id) => openTab(desk, id),
    /** Replaces an open question. Scripts of the host find the answers by their `data-action`. */
    confirm(...question) {
      closeQuestion();
      closeQuestion = confirmIn(frame, ...question);
      for (const button of frame.root.querySelectorAll<HTMLElement>('[data-confirm]')) {
        button.dataset.action = `dialog-${button.dataset.confirm}`;
      }
    },
  };
  const sections = Object.values(CONSOLE_TABS).flatMap((tab) => tab.sections);
  frame.show(desk, {
    draw: () => drawDesk(desk),
    events: [frameEvents, ...sections.flatMap(({ on }) => on ?? [])],
    afterDraw: () => showTime(desk),
  });
  followRowMenu(desk);
  askBeforeLeaving(frame, () => sections.map(({ unsaved }) => unsaved?.(desk)).find(Boolean) ?? null);
  // Not awaited: a request without an answer must not stop the polling.
  frame.every(CONSOLE_POLL_MS, () => void desk.refresh());
  frame.every(SECOND_MS, () => countDown(desk));
  void loadEventTitle(desk);
  void loadEntries(desk);
  // Load these for all tabs, so that they are ready when the viewer opens theirs.
  for (const { load } of [demoCard, takeoverScreens]) void load?.(desk);
  openTab(desk, allowedTab(desk));
  return desk;
}

/** Synchronizes the clock. A console in another host has no other source of the service's time. */
function hearTime({ timer }: TournamentRecord): void {
  if (timer.serverNow) learnServiceTime(timer.serverNow);
}
