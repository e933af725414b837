import type { Visit } from '#modules/organizer-hub/hub';

/** The viewer's `PlatformRole`, as the host's rules expect it. */
export function adminPlatformRole({ record: { roles } }: Visit): string {
  return roles.platformRole || (roles.admin ? 'admin' : roles.moderator ? 'moderator' : '');
}

export function isPlatformAdmin({ record }: Visit): boolean {
  return record.roles.admin;
}
