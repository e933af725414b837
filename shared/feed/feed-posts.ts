/** The available reactions to a post. */
export const REACTIONS = [
  { key: 'like', glyph: '👍', label: 'Like' },
  { key: 'love', glyph: '❤️', label: 'Love' },
  { key: 'laugh', glyph: '😂', label: 'Laugh' },
  { key: 'wow', glyph: '😮', label: 'Wow' },
  { key: 'gg', glyph: '🎲', label: 'GG' },
] as const;

/**
 * The entries are constant, so this array's type keeps the exact keys and `ReactionKey` becomes a
 * union of them instead of `string`. A new entry above extends both.
 */
export const REACTION_KEYS = REACTIONS.map(({ key }) => key);

export type ReactionKey = (typeof REACTION_KEYS)[number];

export const REACTIONS_PRIVATE_NOTICE = 'Reactions are private — only you see yours';

export const FEED_TITLE_MAX = 120;
export const FEED_BODY_MAX = 2000;
export const FEED_COMMENT_MAX = 1000;
