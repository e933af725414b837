/** The viewer's roles on the platform. */
export interface ViewerRoles {
  admin?: boolean;
  moderator?: boolean;
}

/**
 * The order here is the order of the tabs in both exports below. `isOpen` compares with true, so
 * other truthy values open nothing.
 */
const TABS = [
  { id: 'overview', label: 'Overview', isOpen: () => true },
  { id: 'admin', label: 'Admin', isOpen: ({ admin, moderator }) => admin === true || moderator === true },
] as const satisfies readonly { id: string; label: string; isOpen(roles: ViewerRoles): boolean }[];

export interface HubTab {
  id: (typeof TABS)[number]['id'];
  label: string;
}

/**
 * A name listed here gets no replacement page from `hubRouteFromQuery`, even if the viewer's roles
 * don't open that tab.
 */
export const HUB_TAB_IDS: readonly string[] = TABS.map(({ id }) => id);

export const HUB_ADMIN_MODERATOR_TABS = ['reports', 'players', 'mutereviews', 'demos', 'support'] as const;

export function hubTabsFor(viewer: { roles?: ViewerRoles } | null | undefined): HubTab[] {
  const roles = viewer?.roles ?? {};
  return TABS.filter(({ isOpen }) => isOpen(roles)).map(({ id, label }) => ({ id, label }));
}

/** The sections of the admin console that the roles may open. Null means all. */
export function hubAdminSubIds(roles: ViewerRoles | null | undefined): readonly string[] | null {
  // Admin is tested first, so a viewer with both roles isn't limited to the moderator's sections.
  if (roles?.admin === true) return null;
  return roles?.moderator === true ? HUB_ADMIN_MODERATOR_TABS : [];
}
