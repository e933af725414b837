/**
 * Defines the tabs of a profile and decides which of them a viewer gets. The order here is the
 * order in which they are offered. A requested tab, which can be any value, is checked against the
 * same filtered list that is offered, so the two can't disagree.
 */
export const PROFILE_TABS = [
  { id: 'overview', label: 'Overview', ownerOnly: false },
  { id: 'game-stats', label: 'Game Stats', ownerOnly: false },
  { id: 'collection', label: 'Collection', ownerOnly: true },
  { id: 'decks', label: 'Decks', ownerOnly: false },
  { id: 'heroes', label: 'Heroes', ownerOnly: false },
  { id: 'achievements', label: 'Achievements', ownerOnly: false },
  { id: 'match-history', label: 'Match History', ownerOnly: false },
] as const;

export type ProfileTab = (typeof PROFILE_TABS)[number];
export type ProfileTabId = ProfileTab['id'];

/**
 * Must be a tab that visitors may see, because it is returned without checking `ownerOnly`.
 */
export const DEFAULT_PROFILE_TAB: ProfileTabId = 'overview';

export function isProfileTab(value: unknown): value is ProfileTabId {
  return PROFILE_TABS.some((tab) => tab.id === value);
}

export function profileTabsFor(isOwner: boolean): ProfileTab[] {
  return PROFILE_TABS.filter((tab) => isOwner || !tab.ownerOnly);
}

/** The requested tab if the viewer may see it, else the default. */
export function normalizeProfileTab(requested: unknown, isOwner: boolean): ProfileTabId {
  // Knowing the id isn't enough: "collection" is a valid tab, but for a visitor it falls back to
  // the default. The type check comes first so that `requested` has the type of an id in the next
  // line.
  const isOffered = isProfileTab(requested) && profileTabsFor(isOwner).some((tab) => tab.id === requested);
  return isOffered ? requested : DEFAULT_PROFILE_TAB;
}
