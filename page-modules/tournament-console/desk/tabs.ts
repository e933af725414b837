import { mayAny } from '#modules/tournament-console/rights';
import { brandTab } from '#modules/tournament-console/tabs/brand/brand-tab';
import { formatTab } from '#modules/tournament-console/tabs/format/format-tab';
import { playersTab } from '#modules/tournament-console/tabs/players/players-tab';
import { runTab } from '#modules/tournament-console/tabs/run/run-tab';
import { shareTab } from '#modules/tournament-console/tabs/share/share-tab';
import { viewTab } from '#modules/tournament-console/tabs/view/view-tab';
import { ownValue } from '#shared/lib/records';
import type { Desk } from './desk';
import type { Section, Tab } from './sections';

/** Tab id → tab, in display order. */
export const CONSOLE_TABS: Readonly<Record<string, Tab>> = {
  run: runTab,
  players: playersTab,
  format: formatTab,
  brand: brandTab,
  view: viewTab,
  share: shareTab,
};

/** The tabs that the viewer is allowed to see. */
export function openTabs({ tournament }: Desk): [id: string, tab: Tab][] {
  return Object.entries(CONSOLE_TABS).filter(([, { needs }]) => mayAny(tournament, needs));
}

export function currentTab({ console, tournament }: Desk): { id: string; sections: readonly Section[] } {
  const sections = ownValue(CONSOLE_TABS, console.activeTab)?.sections ?? [];
  return { id: console.activeTab, sections: sections.filter(({ needs }) => mayAny(tournament, needs)) };
}

/** Opens a tab (or the first one, if the viewer may not see it) and loads its data. */
export function openTab(desk: Desk, id: string): void {
  desk.console.activeTab = id;
  desk.console.activeTab = allowedTab(desk);
  for (const section of currentTab(desk).sections) void section.load?.(desk);
}

/** The id of `console.activeTab`, or of the first tab if the viewer may not see that one. */
export function allowedTab(desk: Desk): string {
  const ids = openTabs(desk).map(([id]) => id);
  const { activeTab } = desk.console;
  return ids.includes(activeTab) ? activeTab : (ids[0] ?? activeTab);
}
