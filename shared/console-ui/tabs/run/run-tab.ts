/*
 * Puts the Run tab together from its sections. Two lists hold those of the round and those of the
 * room; columns draws both and acts as a single section between the demo card and the live bar.
 * Rights filter what is drawn and entered, while events are gathered from both lists regardless.
 */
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

const allowed = ({ tournament }: Desk, sections: readonly Section[]) =>
  sections.filter(({ needs }) => mayAny(tournament, needs));

/** The round and, where there is room beside it, what the whole room hears and sees. */
const columns: Section = {
  draw: (desk) => html`
    <div class="qlmr-tn-run" data-key="run">
      <div class="qlmr-tn-run__round">${allowed(desk, ROUND).map((section) => section.draw(desk))}</div>
      <div class="qlmr-tn-run__room">${allowed(desk, ROOM).map((section) => section.draw(desk))}</div>
    </div>`,
  on: [...ROUND, ...ROOM].flatMap(({ on }) => on ?? []),
  // Starts each allowed section without awaiting it, so that a slow one doesn't hold up the next.
  enter(desk) {
    for (const section of allowed(desk, [...ROUND, ...ROOM])) void section.enter?.(desk);
  },
};

export const runTab: Tab = { label: 'Run', sections: [demoCard, columns, liveBar] };
