/** Somebody has mentioned the player. */
export interface MentionNotice {
  from?: { playerId: string; name: string };
  /** The text around the mention, with its tokens. */
  snippet?: string;
  /** Left out for a mention in a feed. */
  conversationId?: string;
}

/** What players are told of each other, wherever in the client they are. */
export interface SocialServerEvents {
  'chat:mention': (notice: MentionNotice) => void;
  'chat:request': () => void;
  'chat:request:accepted': () => void;
  'house:invite': (invite?: { house?: { name?: string } }) => void;
}
