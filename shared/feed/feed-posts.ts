/** The reactions on a feed post. */
export const REACTIONS = [
  { key: 'like', icon: 'thumb', label: 'Like' },
  { key: 'love', icon: 'heart', label: 'Love' },
  { key: 'laugh', icon: 'laugh', label: 'Laugh' },
  { key: 'wow', icon: 'wow', label: 'Wow' },
  { key: 'gg', icon: 'dice', label: 'GG' },
] as const;

export const REACTION_KEYS = REACTIONS.map(({ key }) => key);

export type ReactionKey = (typeof REACTION_KEYS)[number];

export const REACTIONS_PRIVATE_NOTICE = 'Reactions are private — only you see yours';

export const FEED_TITLE_MAX = 120;
export const FEED_BODY_MAX = 2000;
export const FEED_COMMENT_MAX = 1000;
