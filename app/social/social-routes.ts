import { FEED_KINDS, type FeedRef } from '#shared/feed/feed-refs';
import { type GameType, isGameType } from '#shared/games/game-types';
import { isOneOf } from '#shared/lib/records';

/** The sections of the social hub, by their names in its address. */
export const SOCIAL_TABS = ['feeds', 'chats', 'houses', 'lfg', 'friends'] as const;

export type SocialTab = (typeof SOCIAL_TABS)[number];

/** Anything unknown leads to the feeds, as do the names that older links have for them. */
export function normalizeSocialTab(value: unknown): SocialTab {
  return isOneOf(SOCIAL_TABS, value) ? value : 'feeds';
}

/** The feed that is shown unless the address names another. */
export const DEFAULT_FEED_KEY = 'topic:general';

/** The feed that an address names, or null for what names none. */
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
  /** Whether a new conversation is being made up. */
  creating: boolean;
  /** Of the conversation that is open. */
  id: string | null;
}

/** What the address of a chat says. */
export function parseSocialChatsPath(path: string): ChatPlace {
  const [match, segment] = /^\/social\/chats(?:\/([^/]+))?\/?$/.exec(path) ?? [];
  const id = decodedPart(segment ?? '');
  const creating = id === 'new';
  return { inChats: match !== undefined, creating, id: creating ? null : id || null };
}

/** Part of an address as it was meant. What was never encoded stays as it is, since "%" alone can't be decoded. */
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

/** The address of a place in the social hub; what is shown anyway stays out of it. */
export function socialHref({ tab = 'feeds', feed, game }: SocialPlace): string {
  const query = new URLSearchParams();
  const feedKey = feed && feedKeyString(feed);
  if (tab !== 'feeds') query.set('tab', tab);
  else if (feedKey && feedKey !== DEFAULT_FEED_KEY) query.set('feed', feedKey);
  if (game) query.set('game', game);
  return query.size > 0 ? `/social?${query}` : '/social';
}

/** The game by which an address narrows down what is shown. */
export function parseGameTypeParam(value: unknown): GameType | null {
  return isGameType(value) ? value : null;
}
