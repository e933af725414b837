import { date, optional, record } from '#shared/lib/reading';
import type { ConversationCommands, ConversationServerEvents } from './conversation-messages';
import type { DraftCommands, DraftServerEvents } from './drafts';
import type { EventsOf } from './events';
import type { LobbyCommands, LobbyServerEvents } from './lobbies';
import type { LfgCommands, LfgServerEvents } from './looking-for-group';
import type { MatchmakingCommands, MatchmakingServerEvents } from './matchmaking';
import type { SocialServerEvents } from './social-notices';

/** What every realtime connection hands over when it connects; the token is "" while nobody is signed in. */
export interface ConnectionAuth {
  token: string;
}

/** Notices of the service itself. */
export const ServiceEvents = {
  /** `until` is an ISO time, left out when the mute has no end. */
  'chat:muted': optional(record({ until: optional(date) })),
};

/**
 * What the service sends on the app-wide connection. A feature describes its events in a file of its own and adds
 * them here, and what the client sends below.
 */
export type RootServerEvents = LfgServerEvents &
  SocialServerEvents &
  ConversationServerEvents &
  LobbyServerEvents &
  DraftServerEvents &
  MatchmakingServerEvents &
  EventsOf<typeof ServiceEvents>;

export type RootClientEvents = LfgCommands &
  ConversationCommands &
  LobbyCommands &
  DraftCommands &
  MatchmakingCommands;
