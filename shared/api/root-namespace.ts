import type { LfgClientEvents, LfgServerEvents } from './looking-for-group';
import type { SocialServerEvents } from './social-notices';

/** What every realtime connection hands over when it connects; the token is "" while nobody is signed in. */
export interface ConnectionAuth {
  token: string;
}

export interface ChatMuted {
  /** ISO time; left out when the mute has no end. */
  until?: string;
}

/**
 * What the service sends on the app-wide connection. A feature describes its events in a file of its own and adds
 * them here, and what the client sends below.
 */
export interface RootServerEvents extends LfgServerEvents, SocialServerEvents {
  'chat:muted': (mute: ChatMuted) => void;
}

export type RootClientEvents = LfgClientEvents;
