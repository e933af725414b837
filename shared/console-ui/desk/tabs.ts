import { mayAny } from '#shared/console-ui/rights';
import { runTab } from '#shared/console-ui/tabs/run/run-tab';
import { ownValue } from '#shared/lib/records';
import type { Desk } from './desk';
import type { Section, Tab } from './sections';

/** The tabs of a tournament, in the order of their row. */
export const TABS: Readonly<Record<string, Tab>> = {
  run: runTab,
};

/** Those that the viewer may see. */
export function openTabs({ tournament }: Desk): [id: string, tab: Tab][] {
  return Object.entries(TABS).filter(([, { needs }]) => mayAny(tournament, needs));
}

export function currentTab({ console, tournament }: Desk): { id: string; sections: readonly Section[] } {
  const sections = ownValue(TABS, console.tab)?.sections ?? [];
  return { id: console.tab, sections: sections.filter(({ needs }) => mayAny(tournament, needs)) };
}

/** Shows another tab, and loads what stands in it. */
export function openTab(desk: Desk, id: string): void {
  desk.console.tab = id;
  for (const section of currentTab(desk).sections) void section.enter?.(desk);
}

/** Brings the first tab in place of one that the viewer may not, or no longer, see. */
export function leaveClosedTab(desk: Desk): void {
  const [first] = openTabs(desk);
  if (first && !openTabs(desk).some(([id]) => id === desk.console.tab)) openTab(desk, first[0]);
}
