/** What somebody is on the whole service, each with more say than the one before. */
export const PLATFORM_ROLES = ['user', 'moderator', 'admin'] as const;
export type PlatformRole = (typeof PLATFORM_ROLES)[number];

/** A mute keeps a player from chatting, a ban from signing in. */
export const BAN_SCOPES = ['CHAT', 'ACCOUNT'] as const;
export type BanScope = (typeof BAN_SCOPES)[number];

const rankOf = (role: string) => (PLATFORM_ROLES as readonly string[]).indexOf(role);

/**
 * Whether somebody may mute or ban players of a role, and lift that again. Nobody may do it to their equals, nor to
 * whoever has a role that isn't known here.
 */
export function canPlatformBan(actor: string, target: string, scope: BanScope): boolean {
  const [own, other] = [rankOf(actor), rankOf(target)];
  return other !== -1 && own > other && (scope === 'CHAT' || actor === 'admin');
}

/** The roles that somebody may give to others. Nobody changes their own. */
export function assignablePlatformRoles(actor: string): readonly PlatformRole[] {
  return actor === 'admin' ? PLATFORM_ROLES : [];
}
