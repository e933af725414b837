/** The viewer's roles on the platform. */
export interface ViewerRoles {
  admin?: boolean;
  moderator?: boolean;
}

export interface HubTab {
  id: 'overview' | 'admin';
  label: string;
}

export const HUB_ADMIN_MODERATOR_TABS = ['reports', 'players', 'mutereviews', 'demos', 'support'] as const;

export function hubTabsFor(viewer: { roles?: ViewerRoles } | null | undefined): HubTab[] {
  const { admin, moderator } = viewer?.roles ?? {};
  const tabs: HubTab[] = [{ id: 'overview', label: 'Overview' }];
  if (admin === true || moderator === true) tabs.push({ id: 'admin', label: 'Admin' });
  return tabs;
}

/** The sections of the admin console that the roles may open. Null means all. */
export function hubAdminSubIds(roles: ViewerRoles | null | undefined): readonly string[] | null {
  if (roles?.admin === true) return null;
  return roles?.moderator === true ? HUB_ADMIN_MODERATOR_TABS : [];
}
