import { FEED_KINDS, type FeedRef } from '#shared/feed/feed-refs';
import { type GameType, isGameType } from '#shared/games/game-types';
import { isOneOf } from '#shared/lib/records';

/** The tabs of the social hub, with their names in the address. */
export const SOCIAL_TABS = ['feeds', 'chats', 'houses', 'lfg', 'friends'] as const;

export type SocialTab = (typeof SOCIAL_TABS)[number];

/** Unknown values select the feeds, and so do the names of the feeds in older links. */
export function normalizeSocialTab(value: unknown): SocialTab {
  return isOneOf(SOCIAL_TABS, value) ? value : 'feeds';
}

/** The feed that is shown if the address contains none. */
export const DEFAULT_FEED_KEY = 'topic:general';

/** Parses the feed parameter of the address. Null if it is invalid. */
export function parseFeedKey(text: string | null | undefined): FeedRef | null {
  const [, kind, key] = /^([^:]*):(.+)$/s.exec(text ?? '') ?? [];
  return isOneOf(FEED_KINDS, kind) && key ? { kind, key } : null;
}

export function feedKeyString({ kind, key }: FeedRef): string {
  return `${kind}:${key}`;
}

export function chatPath(id: string): string {
  return `/social/chats/${encodeURIComponent(id)}`;
}

interface ChatPlace {
  inChats: boolean;
  /** The form for a new conversation is open. */
  creating: boolean;
  /** The id of the open conversation. */
  id: string | null;
}

/** Parses the path of the chats. */
export function parseSocialChatsPath(path: string): ChatPlace {
  const [match, segment] = /^\/social\/chats(?:\/([^/]+))?\/?$/.exec(path) ?? [];
  const id = decodedPart(segment ?? '');
  const creating = id === 'new';
  return { inChats: match !== undefined, creating, id: creating ? null : id || null };
}

/** Decodes a part of the path. Returns it unchanged if it isn't encoded correctly, e.g. for a single "%". */
function decodedPart(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}

interface SocialPlace {
  tab?: SocialTab;
  feed?: FeedRef | null;
  game?: GameType | null;
}

/** The path of a place in the social hub. Defaults are left out. */
export function socialHref({ tab = 'feeds', feed, game }: SocialPlace): string {
  const query = new URLSearchParams();
  const feedKey = feed && feedKeyString(feed);
  if (tab !== 'feeds') query.set('tab', tab);
  else if (feedKey && feedKey !== DEFAULT_FEED_KEY) query.set('feed', feedKey);
  if (game) query.set('game', game);
  return query.size > 0 ? `/social?${query}` : '/social';
}

/** The game parameter of the address, or null if it is missing or invalid. */
export function parseGameTypeParam(value: unknown): GameType | null {
  return isGameType(value) ? value : null;
}
