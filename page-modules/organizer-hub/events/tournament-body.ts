/*
 * Turns the tournament settings of an event draft into the body of the request that creates the
 * tournament, or into a `Problem` to show in the form. Seats, game and custom settings are checked
 * in that order, and the first failure ends the run. The game type then decides the format and ban
 * list, and custom settings are merged in last, only if the caller allows them. The draft itself
 * is only read, so the same draft can be validated again on each save.
 */
import { library } from '#modules/kit/frame/libraries';
import { Problem } from '#modules/kit/frame/problem';
import type { GameType } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';
import { cutText } from '#shared/lib/texts';
import { MAX_PRIZE_LABEL_LENGTH, MAX_PRIZE_ROWS, type PrizeRow } from '#shared/tournament/formats/prizes';
import { simpleFormat } from '#shared/tournament/formats/simple-format';
import {
  buildCustomConfig,
  CUSTOM_GAME_NAME_MAX,
  CUSTOM_STARTING_HEALTH_MAX,
  CUSTOM_STARTING_HEALTH_MIN,
  type CustomField,
  validateCustomGameName,
  validateStartingHealth,
} from '#shared/tournament/setup/custom-fields';
import { DEFAULT_STARTING_HEALTH, type EventDraft } from './event-draft';
import { isOtherBoardGame, tournamentGameType } from './event-games';
import { presetOptions, RANKED_PRESET_ID } from './event-rules';

/**
 * `unrated` can only be `true`: a rated tournament leaves the key out instead of sending false.
 */
interface CustomPart {
  unrated: true;
  startingHealth: number;
  customGameName?: string;
  customFields?: CustomField[];
}

/** The request body for the tournament of an event. */
export interface EventTournamentBody extends Partial<CustomPart> {
  name: string;
  gameType: GameType;
  requireApproval: boolean;
  playerCap: number | null;
  lateRegistration: false;
  prizeList: PrizeRow[];
  /**
   * Left out when the format library has no config for the chosen preset.
   */
  formatConfig?: object;
  banList: { characters: string[]; cards: string[]; rules: string[] };
}

/** The validated request body, or a `Problem`. */
export function buildTournamentBody(draft: EventDraft, allowsCustom: boolean): EventTournamentBody | Problem {
  const seats = draft.tCap.trim();
  // A blank text passes the pattern and means no limit, so it needs its own test before
  // `Number('')`, which is 0. "007" passes as 7, while "0", "12a" and seven digits are refused.
  if (!/^\d{0,6}$/.test(seats) || (seats !== '' && Number(seats) === 0)) {
    return new Problem('tCap', 'Seats must be a whole number, or blank for no limit.');
  }
  const gameType = tournamentGameType(draft.game, allowsCustom);
  if (!gameType) return new Problem('game', 'This game cannot run a tournament.');
  // A ticked `tUnrated` counts only where custom tournaments are allowed; the game type `OTHER` is
  // custom even without the tick.
  const isCustom = allowsCustom && (draft.tUnrated || gameType === 'OTHER');
  const custom = isCustom ? validateCustomTournament(draft) : null;
  if (custom instanceof Problem) return custom;
  // Blank prizes are dropped before the limit and the numbering, so "Mat", "", "Pin" become places
  // 1 and 2 without a gap. Spreading `custom` adds nothing when it is null.
  return {
    name: draft.title.trim(),
    gameType,
    requireApproval: draft.tApproval,
    playerCap: seats === '' ? null : Number(seats),
    lateRegistration: false,
    prizeList: draft.tPrizes
      .map(({ label }) => cutText(label.trim(), MAX_PRIZE_LABEL_LENGTH))
      .filter((label) => label !== '')
      .slice(0, MAX_PRIZE_ROWS)
      .map((label, index) => ({ place: index + 1, label })),
    ...formatOf(draft, gameType),
    ...custom,
  };
}

function formatOf(draft: EventDraft, gameType: GameType) {
  const cards = draft.bannedCards.map(({ name }) => name);
  // Any structure other than `swiss` becomes `elimination`. Banned heroes are not sent for these
  // games.
  if (gameType !== 'DICE_THRONE') {
    const structure = draft.structure === 'swiss' ? 'swiss' : 'elimination';
    return { formatConfig: simpleFormat(structure), banList: { characters: [], cards, rules: [] } };
  }
  // A preset that is no longer among the options falls back to the ranked one, for the config as
  // well as for the card rules.
  const known = presetOptions().find(({ value }) => value === draft.tPreset);
  const preset = known?.value ?? RANKED_PRESET_ID;
  const { FORMAT_PRESETS_V2: presets, defaultCardRules } = library('tournamentFormats');
  const formatConfig = ownValue<{ config: object }>(presets ?? {}, preset)?.config;
  return {
    ...(formatConfig && { formatConfig }),
    banList: { characters: draft.bannedHeroes, cards, rules: [...(defaultCardRules?.(preset) ?? [])] },
  };
}

/** The validated settings of a custom tournament, or a `Problem`. */
export function validateCustomTournament(draft: EventDraft): CustomPart | Problem {
  const typed = draft.tHealth.trim() || DEFAULT_STARTING_HEALTH;
  // Only plain digits are converted, since `Number` would also accept "1e2" or "-5"; other input
  // reaches the validator as null.
  const health = validateStartingHealth(/^\d+$/.test(typed) ? Number(typed) : null);
  if (!health.ok) {
    return new Problem(
      'tHealth',
      `Starting health must be a whole number from ${CUSTOM_STARTING_HEALTH_MIN} to ${CUSTOM_STARTING_HEALTH_MAX}.`,
    );
  }
  const name = draft.tGameName.trim();
  // Only other board games need a name. For the rest a blank one is fine, and `customGameName` is
  // then left out below.
  if (name === '' && isOtherBoardGame(draft.game))
    return new Problem('tGameName', 'Enter a name for the game.');
  if (name !== '' && !validateCustomGameName(name).ok) {
    return new Problem('tGameName', `The game name must be 1 to ${CUSTOM_GAME_NAME_MAX} characters.`);
  }
  // Options typed for a field are dropped if its type is now one without a list, such as `text`.
  const fields = buildCustomConfig(
    draft.tFields.map(({ name, type, options }) => ({
      name: name.trim(),
      type,
      ...(hasOptions(type) && { options: optionsIn(options) }),
    })),
  );
  if (!fields.ok) return new Problem('', fields.error);
  return {
    unrated: true,
    startingHealth: health.value,
    ...(name !== '' && { customGameName: name }),
    ...(fields.value.length > 0 && { customFields: fields.value }),
  };
}

/** Whether players choose from a list of options that the organizer has entered. */
export function hasOptions(type: string): boolean {
  // The form uses this test too, to decide whether a field row gets an options input, so both must
  // agree on the types.
  return type === 'select' || type === 'team';
}

/**
 * Commas always separate, so an option can't contain one. "Red, , Blue," gives "Red" and "Blue";
 * repeated options are kept.
 */
function optionsIn(text: string): string[] {
  return text
    .split(',')
    .map((option) => option.trim())
    .filter((option) => option !== '');
}
