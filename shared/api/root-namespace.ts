import { date, optional, record } from '#shared/lib/reading';
import type { ConversationCommands, ConversationServerEvents } from './conversation-messages';
import type { DraftCommands, DraftServerEvents } from './drafts';
import type { EventsOf } from './events';
import type { LobbyCommands, LobbyServerEvents } from './lobbies';
import type { LfgCommands, LfgServerEvents } from './looking-for-group';
import type { MatchmakingCommands, MatchmakingServerEvents } from './matchmaking';
import type { SocialServerEvents } from './social-notices';

/** The auth payload of every realtime connection. The token is "" while nobody is signed in. */
export interface ConnectionAuth {
  token: string;
}

/** Notices from the service that belong to no feature. */
export const ServiceEvents = {
  /** `until` is an ISO time. It is missing for a permanent mute. */
  'chat:muted': optional(record({ until: optional(date) })),
};

/**
 * Events that the service sends on the app-wide connection. Each feature describes its events in its own file and is
 * added here; what the client sends is listed below.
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
