/** The reactions on a feed post. The red heart needs its variation selector to be drawn in colour. */
export const REACTIONS = [
  { key: 'like', glyph: '\u{1F44D}', label: 'Like' },
  { key: 'love', glyph: '\u{2764}\u{FE0F}', label: 'Love' },
  { key: 'laugh', glyph: '\u{1F602}', label: 'Laugh' },
  { key: 'wow', glyph: '\u{1F62E}', label: 'Wow' },
  { key: 'gg', glyph: '\u{1F3B2}', label: 'GG' },
] as const;

export const REACTION_KEYS = REACTIONS.map(({ key }) => key);

export type ReactionKey = (typeof REACTION_KEYS)[number];

export const REACTIONS_PRIVATE_NOTICE = 'Reactions are private — only you see yours';

export const FEED_TITLE_MAX = 120;
export const FEED_BODY_MAX = 2000;
export const FEED_COMMENT_MAX = 1000;
