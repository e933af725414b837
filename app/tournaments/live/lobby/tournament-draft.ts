/*
 * Holds the rules of the form for a new tournament, apart from its display. A draft starts as
 * `FIRST_DRAFT`, goes through `changeDraft` with every edit and ends in `settingsOf`, which
 * converts the typed strings to numbers. Both rely on `draftNumber`, so the form and the request
 * apply the same limits.
 */
import type { LiveTournamentSettings } from '#shared/api/live-tournament-events';
import { defaultFormat } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';
import { clamp, roundTo } from '#shared/lib/numbers';
import { extraTurnsRuleFor, usesExtraTurnsNumber } from '#shared/tournament/clock/extra-turns';
import {
  DEFAULT_ROUND_MINUTES,
  EXTRA_TURNS_MAX,
  EXTRA_TURNS_MIN,
  ROUND_MINUTES_MAX,
  ROUND_MINUTES_MIN,
} from '#shared/tournament/clock/round-clock';
import { LIVE_PLAYERS_MAX, LIVE_PLAYERS_MIN } from '#shared/tournament/live-tournaments';

/** The values of the form. Numbers are strings, as they were typed. */
export interface TournamentDraft
  extends Pick<LiveTournamentSettings, 'gameType' | 'tcgFormat' | 'format' | 'timerMode'> {
  maxPlayers: string;
  swissRounds: string;
  /**
   * Has no entry in `DRAFT_BOUNDS`, because it is picked from `TOP_CUT_SIZES` and not typed.
   */
  topCutSize: string;
  roundMinutes: string;
  extraTurns: string;
}

export const TOP_CUT_SIZES = ['2', '4', '8', '16'] as const;

/** The limits of the numbers. A missing number counts as the minimum. */
export const DRAFT_BOUNDS = {
  maxPlayers: { min: LIVE_PLAYERS_MIN, max: LIVE_PLAYERS_MAX },
  swissRounds: { min: 1, max: 10 },
  roundMinutes: { min: ROUND_MINUTES_MIN, max: ROUND_MINUTES_MAX },
  extraTurns: { min: EXTRA_TURNS_MIN, max: EXTRA_TURNS_MAX },
} as const;
export type DraftNumber = keyof typeof DRAFT_BOUNDS;

/**
 * Rounds and limits what was typed: for `swissRounds`, '99' gives 10, and 'abc' is not a number
 * and gives the minimum, 1.
 */
export function draftNumber(draft: TournamentDraft, field: DraftNumber): number {
  const { min, max } = DRAFT_BOUNDS[field];
  const typed = Number(draft[field]);
  return Number.isFinite(typed) ? clamp(roundTo(typed), min, max) : min;
}

const USUAL_EXTRA_TURNS = 3;

/**
 * The values that depend on the game. A rule that doesn't count turns still needs a number for the
 * field, so it gets the usual one.
 */
function defaultsOf(gameType: GameType): Pick<TournamentDraft, 'gameType' | 'tcgFormat' | 'extraTurns'> {
  const rule = extraTurnsRuleFor(gameType);
  const extraTurns = rule.kind === 'turns' ? rule.n : USUAL_EXTRA_TURNS;
  return { gameType, tcgFormat: defaultFormat(gameType)?.id ?? '', extraTurns: `${extraTurns}` };
}

export const FIRST_DRAFT: TournamentDraft = {
  ...defaultsOf('DICE_THRONE'),
  format: 'SINGLE_ELIM',
  timerMode: 'builtin',
  maxPlayers: '8',
  swissRounds: '3',
  topCutSize: '4',
  roundMinutes: `${DEFAULT_ROUND_MINUTES}`,
};

/** Enough Swiss rounds that only one player can be undefeated, and a matching size of the top cut. */
function swissDefaults(players: number): Pick<TournamentDraft, 'swissRounds' | 'topCutSize'> {
  // 8 players give log2 = 3, so 3 rounds and a top 4; 9 players give about 3.17, so 4 rounds and a
  // top 8. The lower limit covers a single player, whose logarithm is 0.
  const rounds = Math.max(1, Math.ceil(Math.log2(players)));
  return { swissRounds: `${rounds}`, topCutSize: players <= 8 ? '4' : '8' };
}

/** Applies the changes and updates the defaults that depend on them. */
export function changeDraft(draft: TournamentDraft, changes: Partial<TournamentDraft>): TournamentDraft {
  const isNewGame = changes.gameType !== undefined && changes.gameType !== draft.gameType;
  // The changes come last, so a format given together with a new game wins over that game's
  // default.
  const next = { ...draft, ...(isNewGame && defaultsOf(changes.gameType ?? draft.gameType)), ...changes };
  const players = draftNumber(next, 'maxPlayers');
  // Compares the corrected numbers, so '8' and '08' are the same size. Swiss rounds that the host
  // typed survive until the format or the size changes.
  const isNewSize = next.format !== draft.format || players !== draftNumber(draft, 'maxPlayers');
  return next.format === 'SWISS_TOPCUT' && isNewSize ? { ...next, ...swissDefaults(players) } : next;
}

function liveTimerSettings(
  draft: TournamentDraft,
): Pick<LiveTournamentSettings, 'timerMode' | 'roundMinutes' | 'extraTurns'> {
  return {
    timerMode: draft.timerMode,
    roundMinutes: draftNumber(draft, 'roundMinutes'),
    ...(usesExtraTurnsNumber(draft.gameType) && { extraTurns: draftNumber(draft, 'extraTurns') }),
  };
}

/**
 * Expects any draft, corrected or not. The Swiss fields are left out for single elimination.
 */
export function settingsOf(draft: TournamentDraft): LiveTournamentSettings {
  const { gameType, tcgFormat, format, topCutSize } = draft;
  return {
    gameType,
    tcgFormat,
    format,
    maxPlayers: draftNumber(draft, 'maxPlayers'),
    ...liveTimerSettings(draft),
    ...(format === 'SWISS_TOPCUT' && {
      swissRounds: draftNumber(draft, 'swissRounds'),
      topCutSize: Number(topCutSize),
    }),
  };
}
