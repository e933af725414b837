/*
 * Puts the Run tab together from its sections. The current round sits above the tables in the main
 * column, with announcements and timer beside them; the other sections stand outside these
 * columns.
 */
import { columns } from '#modules/tournament-console/desk/columns';
import type { Tab } from '#modules/tournament-console/desk/sections';
import { announcementsAndTimer } from './announcements-and-timer';
import { demoCard } from './demo/demo-card';
import { liveBar } from './live-bar';
import { nowRunning } from './now-running';
import { takeoverScreens } from './screens/takeovers';
import { tables } from './tables';
import './run.css';

/** The round with its tables, and announcements and timer at the side. */
const round = columns({
  main: [nowRunning, tables],
  side: [announcementsAndTimer],
  className: 'qlmr-tn-run',
});

export const runTab: Tab = { label: 'Run', sections: [demoCard, takeoverScreens, round, liveBar] };
