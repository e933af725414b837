import type { Visit } from '#modules/organizer-hub/hub';

/** The `PlatformRole` of whoever looks at the console, as the host's rules know it. */
export function adminPlatformRole({ record: { roles } }: Visit): string {
  return roles.platformRole || (roles.admin ? 'admin' : roles.moderator ? 'moderator' : '');
}

export function isPlatformAdmin({ record }: Visit): boolean {
  return record.roles.admin;
}
