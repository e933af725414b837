/*
 * Holds the data side of the form that founds a House: its starting values, its checks and the
 * payload built from it. The panels read a FoundForm and report partial changes; checkFoundForm
 * judges the result, and buildCreateHousePayload turns it into a NewHouse. The payload builder
 * checks nothing itself, so the check has to come first.
 */
import type { NewHouse } from '#shared/api/houses';
import { HOUSE_TEXT_LIMITS, type HouseJoinPolicy, MAX_PICKED_GAMES } from '#shared/houses/house-choices';
import { toggleInList } from '#shared/lib/lists';
import { COLOR_TOKENS } from '#shared/tokens/color-tokens';

const TAG_MIN = 2;

export const HOUSE_ACCENT_COLORS = (['magenta', 'cyan', 'green', 'gold', 'orange', 'chrome'] as const).map(
  (name) => ({ name, value: COLOR_TOKENS[name].value }),
);

/**
 * Every field is present here, with empty strings for a missing description or region, so inputs
 * always have a value to show.
 */
export type FoundForm = Required<Omit<NewHouse, 'description' | 'region' | 'playstyle'>> & {
  description: string;
  region: string;
  playstyle: NonNullable<NewHouse['playstyle']>;
};

/**
 * Fails the check on purpose-free defaults: name, tag and games start empty and have to be filled
 * in.
 */
export const NEW_HOUSE: FoundForm = {
  name: '',
  tag: '',
  emblemColor: COLOR_TOKENS.cyan.value,
  description: '',
  type: 'ONLINE',
  visibility: 'PUBLIC',
  joinPolicy: 'OPEN',
  region: '',
  games: [],
  recruiting: true,
  playstyle: 'BOTH',
};

export const JOIN_POLICY_TEXTS: Readonly<Record<HouseJoinPolicy, string>> = {
  OPEN: 'Anyone can join instantly.',
  REQUEST: 'Players request to join; officers approve.',
  INVITE: 'Members join only with an invite code.',
};

/**
 * A missing key means that the field is fine, so a valid form gives an empty object.
 */
export type FoundErrors = Partial<Record<'name' | 'tag' | 'games', string>>;

/** The props of each panel of the form. */
export interface FoundPanelProps {
  form: FoundForm;
  errors: FoundErrors;
  change: (changes: Partial<FoundForm>) => void;
}

/** Returns the errors of all required fields at once. */
export function checkFoundForm({ name, tag, games }: FoundForm): FoundErrors {
  // The tag is measured as typed, spaces included: one character is too short, two are enough.
  const hasTag = tag.length >= TAG_MIN && tag.length <= HOUSE_TEXT_LIMITS.tag;
  return {
    ...(name.trim() === '' && { name: 'Name is required' }),
    ...(!hasTag && { tag: `Tag must be ${TAG_MIN}–${HOUSE_TEXT_LIMITS.tag} characters` }),
    ...(games.length === 0 && { games: 'Pick at least one game' }),
  };
}

/**
 * A description of spaces alone and an empty region are left out instead of being sent as empty
 * strings. The name is trimmed, and the other fields go through unchanged.
 */
export function buildCreateHousePayload({ name, description, region, ...form }: FoundForm): NewHouse {
  return {
    ...form,
    name: name.trim(),
    ...(description.trim() && { description: description.trim() }),
    ...(region && { region }),
  };
}

/** Adds or removes the value. A full list stays unchanged if the value would be added. */
export function toggleCapped<T>(list: readonly T[], value: T, cap = MAX_PICKED_GAMES): T[] {
  // With a cap of 3 and the list a, b, c, adding d returns a copy of the same list, while toggling
  // b still removes it.
  return list.length >= cap && !list.includes(value) ? [...list] : toggleInList(list, value);
}
