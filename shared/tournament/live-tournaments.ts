/** The phases of a live tournament, as they are sent between client and service. */
export const TOURNAMENT_PHASES = [
  'LOBBY',
  'BRACKET_SHOW',
  'MATCH_ACTIVE',
  'MATCH_END',
  'TOURNAMENT_END',
  'CANCELLED',
] as const;
export type TournamentPhase = (typeof TOURNAMENT_PHASES)[number];

export const MATCH_STATUSES = ['PENDING', 'ACTIVE', 'COMPLETED', 'BYE'] as const;

export const BRACKET_KINDS = ['SINGLE_ELIM', 'SWISS_TOPCUT'] as const;
export type BracketKind = (typeof BRACKET_KINDS)[number];

export const STAGE_KINDS = ['SWISS', 'TOP_CUT'] as const;
export type StageKind = (typeof STAGE_KINDS)[number];

/** Quick reactions to a match, in the order of their buttons. */
export const TOURNAMENT_REACTIONS = ['WOW', 'SNAP', 'CLUTCH', 'GG', 'HYPE'] as const;
export type TournamentReaction = (typeof TOURNAMENT_REACTIONS)[number];

/** The most players in a single-elimination tournament, so that it can be played in one evening. */
export const SINGLE_ELIM_SEATS = 6;
export const LIVE_PLAYERS_MIN = 4;
export const LIVE_PLAYERS_MAX = 64;

/**
 * True if the tournament can start with this many players. Swiss allows an odd number, as one player can sit out; a
 * bracket needs exactly 4 or 6.
 */
export function canStartWith(format: BracketKind, players: number): boolean {
  return format === 'SWISS_TOPCUT'
    ? players >= LIVE_PLAYERS_MIN
    : players === LIVE_PLAYERS_MIN || players === SINGLE_ELIM_SEATS;
}

/** How many more players are needed before the tournament can start; 0 if it can. */
export function playersMissing(format: BracketKind, players: number): number {
  return canStartWith(format, players) || players >= LIVE_PLAYERS_MAX
    ? 0
    : 1 + playersMissing(format, players + 1);
}

/** The number of heroes that each player brings, in games with heroes. */
export const CHARACTER_POOL_SIZE = 3;

/** In characters. */
export const TOURNAMENT_CHAT_MAX = 500;
/** The number of chat messages that are kept. */
export const TOURNAMENT_CHAT_KEPT = 200;

const MATCH_ROOM = /^T([A-Z0-9]{6})R\d+M\d+$/;

/** The code of the game room for a match of a live tournament. */
export function matchRoomCode(code: string, round: number, matchIndex: number): string {
  return `T${code}R${round}M${matchIndex + 1}`;
}

/** The code of the tournament that a game room belongs to; null for other rooms. */
export function tournamentCodeFromRoomCode(roomCode: string): string | null {
  return MATCH_ROOM.exec(roomCode)?.[1] ?? null;
}
