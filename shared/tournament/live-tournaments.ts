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
export type MatchStatus = (typeof MATCH_STATUSES)[number];

export const BRACKET_KINDS = ['SINGLE_ELIM', 'SWISS_TOPCUT'] as const;
export type BracketKind = (typeof BRACKET_KINDS)[number];

export const STAGE_KINDS = ['SWISS', 'TOP_CUT'] as const;
export type StageKind = (typeof STAGE_KINDS)[number];

/** One-tap buttons beside a match, in the order in which they are offered. */
export const TOURNAMENT_REACTIONS = ['WOW', 'SNAP', 'CLUTCH', 'GG', 'HYPE'] as const;
export type TournamentReaction = (typeof TOURNAMENT_REACTIONS)[number];
