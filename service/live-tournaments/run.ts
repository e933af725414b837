import { randomUUID } from 'node:crypto';
import type {
  HostPing,
  LiveChatMessage,
  LiveMatch,
  LiveMatchState,
  LiveParticipant,
  LiveRoundClock,
  LiveTournament,
  LiveTournamentSettings,
} from '#shared/api/live-tournament-events';
import type { PlayerRecord } from '#shared/api/players';
import type { EliminationBracket } from '#shared/tournament/bracket/elimination-bracket';
import { extraTurnsRuleFor } from '#shared/tournament/clock/extra-turns';
import { defaultRoundClock, type RoundClockState } from '#shared/tournament/clock/round-clock';
import { SINGLE_ELIM_SEATS, type StageKind, type TournamentPhase } from '#shared/tournament/live-tournaments';

export interface Entrant extends Pick<LiveParticipant, 'characterPool' | 'wins' | 'losses' | 'isEliminated'> {
  readonly player: PlayerRecord;
  /** The player has left the tournament, whether or not they were eliminated. */
  hasLeft: boolean;
}

/** The state of one live tournament, from its lobby to its winner. */
export interface Run {
  /** Unique, unlike the code, which can be reused. */
  readonly id: string;
  readonly code: string;
  readonly host: PlayerRecord;
  readonly settings: LiveTournamentSettings;
  status: TournamentPhase;
  /** When a player last joined, in milliseconds since the epoch. */
  changedAt: number;
  stage: StageKind;
  /** Counted from 1. Until the host starts it, this is the next round. */
  currentRound: number;
  /** 0 without a Swiss stage. */
  swissRounds: number;
  /** In order of their seeds, best first. */
  entrants: Entrant[];
  /** The matches of all rounds, including future ones. */
  matches: LiveMatch[];
  /** The bracket of the elimination stage; null until that begins. */
  cut: EliminationBracket | null;
  /** Match id → player id → the hero with which that player is ready. A match is active while it has an entry. */
  readonly approvals: Map<string, Map<string, string>>;
  /** Match id → the latest state of its table. */
  readonly liveStates: Map<string, LiveMatchState>;
  /** Ids of players whom the host has muted (`muted`) or removed (`banned`). */
  readonly muted: Set<string>;
  readonly banned: Set<string>;
  /** Ids of companions who give up their seat when a real player wants to join. */
  readonly standIns: Set<string>;
  /** Ids of players whose camera is hidden until their match is over. */
  readonly unseen: Set<string>;
  /** The latest call for the host by each player. */
  pings: HostPing[];
  /** Oldest first. */
  chat: LiveChatMessage[];
  clock: RoundClockState;
}

export function newRun(code: string, host: PlayerRecord, settings: LiveTournamentSettings, now: number): Run {
  return {
    id: randomUUID(),
    code,
    host,
    settings,
    status: 'LOBBY',
    changedAt: now,
    stage: settings.format === 'SWISS_TOPCUT' ? 'SWISS' : 'TOP_CUT',
    currentRound: 0,
    swissRounds: 0,
    entrants: [],
    matches: [],
    cut: null,
    approvals: new Map(),
    liveStates: new Map(),
    muted: new Set(),
    banned: new Set(),
    standIns: new Set(),
    unseen: new Set(),
    pings: [],
    chat: [],
    clock: freshClock(settings),
  };
}

export const freshClock = ({ roundMinutes, extraTurns, timerMode }: LiveTournamentSettings) =>
  defaultRoundClock({ roundMinutes, extraTurns, mode: timerMode });

export const seatsOf = ({ settings }: Run) =>
  settings.format === 'SINGLE_ELIM' ? SINGLE_ELIM_SEATS : settings.maxPlayers;

export const entrantOf = (run: Run, playerId: string | null) =>
  run.entrants.find(({ player }) => player.id === playerId) ?? null;

export const isOver = ({ status }: Run) => status === 'TOURNAMENT_END' || status === 'CANCELLED';

/** Matches that have been started and aren't decided. */
export const activeMatches = ({ matches, approvals }: Run) => matches.filter(({ id }) => approvals.has(id));

export const isPlayerOf = ({ player1Id, player2Id }: LiveMatch, playerId: string) =>
  player1Id === playerId || player2Id === playerId;

export const opponentIn = ({ player1Id, player2Id }: LiveMatch, playerId: string) =>
  (player1Id === playerId ? player2Id : player1Id) ?? '';

export function clockOf({ code, clock, settings }: Run, now: number): LiveRoundClock {
  const extraTurnsRule = extraTurnsRuleFor(settings.gameType, settings.extraTurns);
  return { code, clock, extraTurnsRule, serverNow: now };
}

/** The tournament's state as this viewer may see it. */
export function stateFor(run: Run, viewerId: string, now: number): LiveTournament {
  const { code, host, status, settings, stage, currentRound, swissRounds, entrants, matches } = run;
  const maySee = (match: LiveMatch) => viewerId === host.id || isPlayerOf(match, viewerId);
  return {
    code,
    hostId: host.id,
    hostName: host.displayName,
    status,
    format: settings.format,
    phase: stage,
    currentRound,
    ...(swissRounds > 0 && { swissRounds }),
    settings,
    participants: entrants.map(({ player, characterPool, wins, losses, isEliminated, hasLeft }, index) => ({
      playerId: player.id,
      displayName: player.displayName,
      seed: index + 1,
      characterPool,
      wins,
      losses,
      isEliminated: isEliminated || hasLeft,
    })),
    bracket: matches.map(({ roomCode, ...match }) =>
      roomCode && maySee(match) ? { ...match, roomCode } : match,
    ),
    activeMatchIds: activeMatches(run).map(({ id }) => id),
    mutedPlayers: [...run.muted],
    cutPlayers: [...run.unseen],
    standings: [],
    chatMessages: run.chat,
    matchLiveStates: Object.fromEntries(run.liveStates),
    roundClock: clockOf(run, now),
  };
}
