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

/** What a command carries beside the tournament's code. */
type Fields<Command extends keyof LiveTournamentCommands> = Omit<
  NonNullable<Parameters<LiveTournamentCommands[Command]>[0]>,
  'code'
>;

/** What is known of the tournament that the player is in. Each map is by match id. */
export interface LiveTournamentState {
  tournament: LiveTournament | null;
  /** After a start or a reload: the service hasn't said yet whether the tournament of the kept code goes on. */
  isComingBack: boolean;
  myPlayerId: string | null;
  roundClock: LiveRoundClock | null;
  /** How far the service's clock is ahead of this device's. */
  clockOffsetMs: number;
  matchLiveStates: Readonly<Record<string, LiveMatchState>>;
  /** Oldest first. */
  matchChats: Readonly<Record<string, readonly LiveMatchChatMessage[]>>;
  matchRoomCodes: Readonly<Record<string, string>>;
  hostPings: readonly HostPing[];
  matchReadyNotification: MatchReadyNotice | null;
  /** "Ready!" was pressed on this page. Pages on the player's other devices don't go to the table. */
  isApprovedForMatch: boolean;
  /** The match to whose table the player was brought: they may come back here, and aren't sent there again. */
  enteredMatchId: string | null;
  /** The host lets nobody see the player until their match is over. */
  isFeedCut: boolean;
  error: string | null;
}

/** What belongs to single matches. Another tournament may use their ids again. */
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

/** What hosts and players do. All but the first two need a tournament, and name it by themselves. */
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
  /** Asks for the clock of a tournament, if the connection stands. */
  refreshClock(code: string): void;
  enterMatch(matchId: string): void;
  dismissMatchNotification(): void;
  /** Asks whether the player is ready for the match that waits for them, by what the held tournament tells of it. */
  askAboutMatch(): void;
  dismissHostPing(index: number): void;
  reset(): void;

  isHost(): boolean;
  isParticipant(): boolean;
  myParticipant(): LiveParticipant | null;
  /** In bracket order. */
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
