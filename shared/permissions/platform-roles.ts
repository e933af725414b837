/** Roles on the whole service, lowest first. */
export const PLATFORM_ROLES = ['user', 'moderator', 'admin'] as const;
export type PlatformRole = (typeof PLATFORM_ROLES)[number];

/** CHAT is a mute, ACCOUNT prevents signing in. */
export const BAN_SCOPES = ['CHAT', 'ACCOUNT'] as const;
export type BanScope = (typeof BAN_SCOPES)[number];

const rankOf = (role: string) => (PLATFORM_ROLES as readonly string[]).indexOf(role);

/**
 * Whether `actor` may mute or ban a player with the role `target`, and lift it again. Not possible for players with the
 * same, a higher or an unknown role.
 */
export function canPlatformBan(actor: string, target: string, scope: BanScope): boolean {
  const [own, other] = [rankOf(actor), rankOf(target)];
  return other !== -1 && own > other && (scope === 'CHAT' || actor === 'admin');
}

/** The roles that `actor` may assign to others. */
export function assignablePlatformRoles(actor: string): readonly PlatformRole[] {
  return actor === 'admin' ? PLATFORM_ROLES : [];
}
