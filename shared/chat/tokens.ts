/** What can be shared in a message. */
export const SHARE_KINDS = [
  'lobby',
  'event',
  'shop',
  'house',
  'player',
  'leaderboard',
  'scrollwick',
] as const;

export type ShareKind = (typeof SHARE_KINDS)[number];

/** How a message's text mentions a player. */
export function mentionToken(playerId: string): string {
  return `<@${playerId}>`;
}

/** How a message's text shares a thing. */
export function shareToken(kind: ShareKind, id: string): string {
  return `<share:${kind}:${id}>`;
}
