/*
 * Turns the untyped fields of a request into a tournament draft, or into a list of field errors.
 * Name, format, custom game name, custom fields and start date can fail; the other fields fall
 * back to a default instead. The readers for bans and prizes also work on their own and drop bad
 * entries without an error. `isRefused` tells the two results apart.
 */
import type { FieldErrors } from '#shared/api/tournament-calls';
import { RESULT_CONFIRM_MODES } from '#shared/api/tournaments';
import { isGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { epochMsOrNull } from '#shared/lib/dates';
import { listOf, unionLists } from '#shared/lib/lists';
import { isWholeBetween, numberOr } from '#shared/lib/numbers';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import { clampExtraTurns } from '#shared/tournament/clock/round-clock';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { FORMAT_PRESETS_V2 } from '#shared/tournament/formats/format-presets';
import {
  type FormatError,
  isFormatConfig,
  validateFormatConfig,
} from '#shared/tournament/formats/format-validation';
import { MAX_PRIZE_LABEL_LENGTH, MAX_PRIZE_ROWS, type PrizeRow } from '#shared/tournament/formats/prizes';
import { buildCustomConfig, validateCustomGameName } from '#shared/tournament/setup/custom-fields';
import type { TournamentDraft } from './new-tournament';
import type { Tournament } from './tournament';

const NAME_MAX = 60;
export const CAP_MAX = 512;
const BANS_MAX = 200;
const BAN_LENGTH_MAX = 60;

/**
 * Trims before cutting, so leading spaces don't use up the 60 characters. The limit of 200 comes
 * last, so blank entries don't count towards it.
 */
function textsIn(value: unknown): string[] {
  const texts = listOf(Array.isArray(value) ? value : [])
    .map((entry) => cutText(textOf(entry).trim(), BAN_LENGTH_MAX))
    .filter((entry) => entry !== '');
  return unionLists(texts, []).slice(0, BANS_MAX);
}

export function readBanList(value: unknown): Tournament['banList'] {
  const { characters, cards, rules } = isRecord(value) ? value : {};
  return { characters: textsIn(characters), cards: textsIn(cards), rules: textsIn(rules) };
}

/**
 * A row without a valid place gets its position, counted before blank labels are dropped: if the
 * second of three rows is blank, a third row without a place still gets 3. Two rows may share a
 * place.
 */
export function readPrizes(value: unknown): PrizeRow[] {
  return listOf(Array.isArray(value) ? value : [])
    .filter(isRecord)
    .map(({ place, label }, index) => ({
      place: isWholeBetween(place, 1, CAP_MAX) ? place : index + 1,
      label: cutText(textOf(label).trim(), MAX_PRIZE_LABEL_LENGTH),
    }))
    .filter(({ label }) => label !== '')
    .slice(0, MAX_PRIZE_ROWS);
}

/** The format for games without heroes, in which players make no choices in the system. */
function openFormat({ base, name, rules, timerMode, extraTurns }: UnknownRecord): FormatConfigV2 {
  // Null leaves the preset's own extra turns as they are, while 0 overrides them, hence the test
  // against null below.
  const turns = clampExtraTurns(extraTurns);
  return {
    ...structuredClone(FORMAT_PRESETS_V2.custom.config),
    name: textOf(name) || 'Custom',
    rules: textOf(rules),
    structure: base === 'elimination' ? 'single_elim' : 'swiss',
    heroRule: 'open',
    bring: 0,
    tiebreakers: ['h2h', 'median_buchholz', 'wins'],
    ...(timerMode === 'external' && { timerMode }),
    ...(turns !== null && { extraTurns: turns }),
  };
}

/** Validates the request to create a tournament. Returns the draft, or the errors of its fields. */
export function readTournamentDraft(fields: UnknownRecord): TournamentDraft | FieldErrors {
  const errors: FormatError[] = [];
  // Collects messages instead of stopping at the first, so that one answer covers all wrong
  // fields.
  const check = (field: string, message: string | null) => message && errors.push({ field, message });

  const name = textOf(fields.name).trim();
  check('name', name === '' ? 'Give the tournament a name.' : null);
  check('name', name.length > NAME_MAX ? `Use at most ${NAME_MAX} characters.` : null);
  const gameType = isGameType(fields.gameType) ? fields.gameType : 'DICE_THRONE';
  const given = isRecord(fields.formatConfig) ? fields.formatConfig : FORMAT_PRESETS_V2.b3b1_ranked.config;
  const format: unknown = hasHeroes(gameType) ? given : openFormat({ ...given });
  errors.push(...validateFormatConfig(format).errors);
  const customGame = validateCustomGameName(fields.customGameName ?? 'none');
  check('customGameName', customGame.ok ? null : customGame.error);
  const customFields = buildCustomConfig(fields.customFields ?? []);
  check('customFields', customFields.ok ? null : customFields.error);
  const startsAt = epochMsOrNull(fields.startsAt);
  // A missing date is fine and leaves the start open. Only one that was given but can't be read is
  // an error.
  check('startsAt', fields.startsAt && startsAt === null ? 'That date is not valid.' : null);
  // The last two tests also narrow the types for the code below.
  if (errors.length > 0 || !isFormatConfig(format) || !customFields.ok) {
    return { error: errors[0]?.message ?? '', errors };
  }

  // A cap out of range means no cap, not an error: 600 and 0 both become null.
  const cap = numberOr(fields.playerCap, 0);
  // The format may be the shared preset itself, so it is cloned; otherwise changes to this
  // tournament's format would reach the preset. Approval is required unless the field is exactly
  // false, while late registration and unrated play need exactly true.
  return {
    name,
    gameType,
    format: structuredClone(format),
    customGameName: textOf(fields.customGameName).trim() || null,
    customFields: customFields.value,
    isUnrated: fields.unrated === true,
    startsAt: startsAt === null ? null : new Date(startsAt),
    playerCap: isWholeBetween(cap, 1, CAP_MAX) ? cap : null,
    requireApproval: fields.requireApproval !== false,
    lateRegistration: fields.lateRegistration === true,
    resultConfirmMode: isOneOf(RESULT_CONFIRM_MODES, fields.resultConfirmMode)
      ? fields.resultConfirmMode
      : 'single',
    prizes: readPrizes(fields.prizeList),
    banList: readBanList(fields.banList),
  };
}

export function isRefused(draft: TournamentDraft | FieldErrors): draft is FieldErrors {
  return 'errors' in draft;
}
