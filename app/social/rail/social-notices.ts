/** Somebody has mentioned the player. */
export interface MentionNotice {
  from?: { playerId: string; name: string };
  /** The text around the mention, with its tokens. */
  snippet?: string;
  /** Left out for a mention in a feed. */
  conversationId?: string;
}

/** What the service tells players on the app-wide connection, wherever in the client they are. */
export interface SocialNotices {
  'chat:mention': (notice: MentionNotice) => void;
  'chat:request': () => void;
  'chat:request:accepted': () => void;
  'house:invite': (invite?: { house?: { name?: string } }) => void;
}
