/** The words that live online tournaments travel with, between this client and the service. */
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

/** One-tap buttons beside a match, in the order in which they are offered. */
export const TOURNAMENT_REACTIONS = ['WOW', 'SNAP', 'CLUTCH', 'GG', 'HYPE'] as const;
export type TournamentReaction = (typeof TOURNAMENT_REACTIONS)[number];

/** As many as sit at the tables of one evening. */
export const SINGLE_ELIM_SEATS = 6;
export const LIVE_PLAYERS_MIN = 4;
export const LIVE_PLAYERS_MAX = 64;

/** Whether a tournament can begin with so many players: an odd one sits out a Swiss round, but no bracket. */
export function canStartWith(format: BracketKind, players: number): boolean {
  return format === 'SWISS_TOPCUT'
    ? players >= LIVE_PLAYERS_MIN
    : players === LIVE_PLAYERS_MIN || players === SINGLE_ELIM_SEATS;
}

/** How many more it takes until a tournament can begin, be it one. */
export function playersMissing(format: BracketKind, players: number): number {
  return canStartWith(format, players) || players >= LIVE_PLAYERS_MAX
    ? 0
    : 1 + playersMissing(format, players + 1);
}

/** How many heroes a player brings to a tournament of hero games. */
export const CHARACTER_POOL_SIZE = 3;

/** In characters. */
export const TOURNAMENT_CHAT_MAX = 500;
/** In messages. */
export const TOURNAMENT_CHAT_KEPT = 200;

const MATCH_ROOM = /^T([A-Z0-9]{6})R\d+M\d+$/;

/** The room that a match of a live tournament is played in. */
export function matchRoomCode(code: string, round: number, matchIndex: number): string {
  return `T${code}R${round}M${matchIndex + 1}`;
}

/** The tournament that a game room belongs to; null for all other rooms. */
export function tournamentCodeFromRoomCode(roomCode: string): string | null {
  return MATCH_ROOM.exec(roomCode)?.[1] ?? null;
}
