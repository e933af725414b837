/*
 * Checks unknown input for a custom game and returns either a cleaned value or the message of the
 * first failed check, instead of throwing. buildCustomConfig hands each draft to checkField, which
 * leaves the options of choice fields to checkOptions; names and options all go through cleanText.
 * A refusal is passed up unchanged, so one bad option refuses the whole list.
 */
import { isWholeBetween, isWholeNumber } from '#shared/lib/numbers';
import { isOneOf, isRecord, type UnknownRecord } from '#shared/lib/records';

export const CUSTOM_FIELDS_MAX = 5;
export const CUSTOM_FIELD_NAME_MAX = 24;
export const CUSTOM_GAME_NAME_MAX = 40;
export const CUSTOM_STARTING_HEALTH_MIN = 1;
export const CUSTOM_STARTING_HEALTH_MAX = 9999;
/** Limits for the values that players enter. */
export const CUSTOM_NUMBER_MIN = -99_999;
export const CUSTOM_NUMBER_MAX = 99_999;
export const CUSTOM_TEXT_VALUE_MAX = 40;

const OPTIONS_MAX = 12;
const OPTION_LENGTH_MAX = 24;

/**
 * The draft type and the runtime check in checkField both derive from these two lists, so a type
 * added to one of them is accepted by both.
 */
const CHOICE_TYPES = ['select', 'team'] as const;
const FREE_TYPES = ['number', 'text'] as const;
const FIELD_KEYS: readonly string[] = ['id', 'name', 'type', 'options'];

/** An additional field for players, defined by the organizer. */
export type CustomFieldDraft =
  | { name: string; type: (typeof FREE_TYPES)[number] }
  | { name: string; type: (typeof CHOICE_TYPES)[number]; options: string[] };

/** Ids are "f1", "f2" and so on, in the order of the fields. */
export type CustomField = CustomFieldDraft & { id: string };

export type Checked<T> = { ok: true; value: T } | { ok: false; error: string };

function refuse(error: string): { ok: false; error: string } {
  return { ok: false, error };
}

export function buildCustomConfig(drafts: unknown): Checked<CustomField[]> {
  if (!Array.isArray(drafts)) return refuse('customFields must be an array');
  if (drafts.length > CUSTOM_FIELDS_MAX) return refuse(`At most ${CUSTOM_FIELDS_MAX} custom fields`);
  // Has to come before the loop, since checkField reads the keys of each draft.
  if (!drafts.every(isRecord)) return refuse('Each custom field must be an object');

  const fields: CustomField[] = [];
  for (const [index, draft] of drafts.entries()) {
    const field = checkField(draft);
    if (!field.ok) return field;
    // The id is the position: the second draft becomes "f2" whatever id it came with, because
    // checkField doesn't return one. Reordering the drafts thus changes their ids.
    fields.push({ id: `f${index + 1}`, ...field.value });
  }
  return { ok: true, value: fields };
}

function checkField(draft: UnknownRecord): Checked<CustomFieldDraft> {
  const { type, options } = draft;
  // An `id` is permitted but ignored, so fields built earlier can be passed in again.
  if (!Object.keys(draft).every((key) => FIELD_KEYS.includes(key))) {
    return refuse('Unexpected custom field key');
  }
  const name = cleanText(draft.name, CUSTOM_FIELD_NAME_MAX);
  if (name === null) return refuse(`Field name must be 1-${CUSTOM_FIELD_NAME_MAX} characters`);
  if (isOneOf(FREE_TYPES, type)) {
    // Even an empty list of options is refused for a free type.
    return options === undefined
      ? { ok: true, value: { name, type } }
      : refuse('Only choice fields take options');
  }
  if (!isOneOf(CHOICE_TYPES, type)) return refuse('Invalid field type');
  const choices = checkOptions(options);
  return choices.ok ? { ok: true, value: { name, type, options: choices.value } } : choices;
}

function checkOptions(options: unknown): Checked<string[]> {
  if (!Array.isArray(options) || !isWholeBetween(options.length, 1, OPTIONS_MAX)) {
    return refuse(`Choice fields need 1-${OPTIONS_MAX} options`);
  }
  const cleaned: string[] = [];
  for (const option of options) {
    const text = cleanText(option, OPTION_LENGTH_MAX);
    if (text === null) return refuse(`Each option must be 1-${OPTION_LENGTH_MAX} characters`);
    // Compares the trimmed texts without regard to case, so "red " is a duplicate of "Red". The
    // spelling of each option is kept in the result.
    if (cleaned.some((other) => other.toLowerCase() === text.toLowerCase()))
      return refuse('Duplicate option');
    cleaned.push(text);
  }
  return { ok: true, value: cleaned };
}

export function validateStartingHealth(value: unknown): Checked<number> {
  // Checked apart from the range for a fitting message: 20.5 isn't whole, while 0 is whole but too
  // small.
  if (!isWholeNumber(value)) return refuse('startingHealth must be a whole number');
  return isWholeBetween(value, CUSTOM_STARTING_HEALTH_MIN, CUSTOM_STARTING_HEALTH_MAX)
    ? { ok: true, value }
    : refuse(`startingHealth must be ${CUSTOM_STARTING_HEALTH_MIN}-${CUSTOM_STARTING_HEALTH_MAX}`);
}

export function validateCustomGameName(value: unknown): Checked<string> {
  const name = cleanText(value, CUSTOM_GAME_NAME_MAX);
  return name === null
    ? refuse(`customGameName must be 1-${CUSTOM_GAME_NAME_MAX} characters`)
    : { ok: true, value: name };
}

/** Control characters, and invisible ones that could hide or reverse the text next to them. */
const UNSEEN = /[\p{Cc}\u200B-\u200F\u2028-\u202E\u2060-\u2064\u2066-\u2069\uFEFF]/u;

/** The trimmed text, or null when it isn't a text of 1 to `max` characters or contains invisible ones. */
function cleanText(value: unknown, max: number): string | null {
  const text = typeof value === 'string' ? value.trim() : '';
  // Trimming comes first, so a tab at the end is dropped, but one inside the text refuses it. The
  // length counts UTF-16 units: an emoji such as 🎲 takes two of them.
  return isWholeBetween(text.length, 1, max) && !UNSEEN.test(text) ? text : null;
}
