import type { Socket } from 'socket.io-client';
import type {
  HostPing,
  LiveClockAction,
  LiveMatch,
  LiveMatchChatMessage,
  LiveMatchState,
  LiveParticipant,
  LiveRoundClock,
  LiveTournament,
  LiveTournamentCommands,
  LiveTournamentEvents,
  MatchReadyNotice,
} from '#shared/api/live-tournament-events';
import type { TournamentReaction } from '#shared/tournament/live-tournaments';

export type TournamentSocket = Socket<LiveTournamentEvents, LiveTournamentCommands>;

/** The fields of a command without the tournament's code. */
type Fields<Command extends keyof LiveTournamentCommands> = Omit<
  NonNullable<Parameters<LiveTournamentCommands[Command]>[0]>,
  'code'
>;

/** The state of the player's live tournament. The keys of all maps are match ids. */
export interface LiveTournamentState {
  tournament: LiveTournament | null;
  /**
   * True after a reload until the service has answered whether the tournament with the stored code is still running.
   */
  isComingBack: boolean;
  myPlayerId: string | null;
  roundClock: LiveRoundClock | null;
  /** The difference between the service's clock and this device's clock. */
  clockOffsetMs: number;
  matchLiveStates: Readonly<Record<string, LiveMatchState>>;
  /** Oldest first. */
  matchChats: Readonly<Record<string, readonly LiveMatchChatMessage[]>>;
  matchRoomCodes: Readonly<Record<string, string>>;
  hostPings: readonly HostPing[];
  matchReadyNotification: MatchReadyNotice | null;
  /**
   * The player clicked on "Ready!" in this window. Only then does it open the match, not on the player's other devices.
   */
  isApprovedForMatch: boolean;
  /** The match that was opened for the player. If they come back here, it isn't opened again. */
  enteredMatchId: string | null;
  /** The host has hidden the player's camera from others until the match is over. */
  isFeedCut: boolean;
  error: string | null;
}

/** The state of single matches. It is reset for a new tournament, which may use the same match ids. */
export const NO_MATCHES = {
  matchLiveStates: {},
  matchChats: {},
  matchRoomCodes: {},
  hostPings: [],
  matchReadyNotification: null,
  isApprovedForMatch: false,
  enteredMatchId: null,
  isFeedCut: false,
} satisfies Partial<LiveTournamentState>;

/** Commands of hosts and players. All except the first two need a tournament and add its code. */
export interface LiveTournamentActions {
  createTournament(request: Parameters<LiveTournamentCommands['tournament:create']>[0]): void;
  joinTournament(request: Parameters<LiveTournamentCommands['tournament:join']>[0]): void;
  leaveTournament(playerId: string): void;
  startTournament(hostId: string): void;
  startRound(hostId: string): void;
  advanceMatch(hostId: string): void;
  generateRound(hostId: string): void;
  startTopCut(hostId: string): void;
  drop(fields: Fields<'tournament:drop'>): void;
  approveMatch(playerId: string, matchId: string, characterId: string): void;
  reportMatchResult(result: Fields<'tournament:match_result'>): void;
  confirmResult(matchId: string, accept: boolean): void;
  overrideResult(result: Fields<'tournament:override_result'>): void;
  pingHost(playerId: string): void;
  sendChat(message: Fields<'tournament:chat'>): void;
  shareContent(fields: Fields<'tournament:share_content'>): void;
  triggerVfx(reaction: { playerId: string; word: TournamentReaction }): void;
  kickPlayer(target: Fields<'tournament:kick_player'>): void;
  mutePlayer(target: Fields<'tournament:mute_player'>): void;
  unmutePlayer(target: Fields<'tournament:unmute_player'>): void;
  cutFeed(target: Fields<'tournament:cut_feed'>): void;
  sendClockAction(action: LiveClockAction): void;
}

export interface LiveTournamentStore extends LiveTournamentState, LiveTournamentActions {
  socket: TournamentSocket | null;
  connected: boolean;
  connect(): void;
  disconnect(): void;
  /** Requests the clock of a tournament. Does nothing without a connection. */
  refreshClock(code: string): void;
  enterMatch(matchId: string): void;
  dismissMatchNotification(): void;
  /** Asks the player whether they are ready for their next match. Takes the match from the tournament's state. */
  askAboutMatch(): void;
  dismissHostPing(index: number): void;
  reset(): void;

  isHost(): boolean;
  isParticipant(): boolean;
  myParticipant(): LiveParticipant | null;
  /** In the order of the bracket. */
  activeMatches(): LiveMatch[];
  myActiveMatch(): LiveMatch | null;
  isMyMatch(): boolean;
  standings(): readonly unknown[];
  isSwiss(): boolean;
  swissComplete(): boolean;
}

export const NO_TOURNAMENT: LiveTournamentState = {
  tournament: null,
  isComingBack: false,
  myPlayerId: null,
  roundClock: null,
  clockOffsetMs: 0,
  error: null,
  ...NO_MATCHES,
};
