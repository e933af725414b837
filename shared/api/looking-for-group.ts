/** The looking-for-group board on the app-wide connection. */

export interface LfgListing {
  id: string;
  playerId: string;
  displayName: string;
  avatarUrl: string | null;
  mode: 'any' | '1v1' | '2v2';
  /** May be empty. */
  message: string;
  /** Hero slugs. */
  characters: string[];
  skillRating: number;
  /** In milliseconds since the epoch, like the next one. */
  createdAt: number;
  expiresAt: number;
}

export interface LfgServerEvents {
  'lfg:listings': (listings: LfgListing[]) => void;
  /** How many players are connected. */
  'lfg:online_count': (count: number) => void;
}

export interface LfgClientEvents {
  'lfg:subscribe': (request: { playerId?: string }) => void;
  'lfg:unsubscribe': () => void;
}
