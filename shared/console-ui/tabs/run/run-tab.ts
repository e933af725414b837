import type { Desk } from '#shared/console-ui/desk/desk';
import type { Section, Tab } from '#shared/console-ui/desk/sections';
import { mayAny } from '#shared/console-ui/rights';
import { html } from '#shared/lib/markup';
import { announcementsAndTimer } from './announcements-and-timer';
import { demoCard } from './demo/demo-card';
import { liveBar } from './live-bar';
import { nowRunning } from './now-running';
import { takeoverScreens } from './screens/takeovers';
import { tables } from './tables';
import './run.css';

const ROUND = [nowRunning, tables];
const ROOM = [announcementsAndTimer, takeoverScreens];

function drawAll(desk: Desk, sections: readonly Section[]) {
  return sections.filter(({ needs }) => mayAny(desk.tournament, needs)).map((section) => section.draw(desk));
}

/** The round and, where there is room beside it, what the whole room hears and sees. */
const columns: Section = {
  draw: (desk) => html`
    <div class="qlmr-tn-run" data-key="run">
      <div class="qlmr-tn-run__round">${drawAll(desk, ROUND)}</div>
      <div class="qlmr-tn-run__room">${drawAll(desk, ROOM)}</div>
    </div>`,
  on: [...ROUND, ...ROOM].flatMap(({ on }) => on ?? []),
  enter: (desk) => Promise.all([...ROUND, ...ROOM].map((section) => section.enter?.(desk))),
};

export const runTab: Tab = { label: 'Run', sections: [demoCard, columns, liveBar] };
