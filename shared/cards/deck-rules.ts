/*
 * Holds the rules of the deck editor: which games have decks, which catalog facet gives a deck its
 * identity, how long its texts may be and which card sets the start value of a match. Functions
 * that take a game accept unknown input and check it against the tables here, so a foreign value
 * leads to false, null or an empty list. Validation trims the texts first and then hands them to
 * two private checks, each of which returns one message or null.
 */
import { formatsFor } from '#shared/formats/formats';
import { isOneOf, ownValue, recordOf } from '#shared/lib/records';
import { foldText } from '#shared/lib/search';
import { textOf } from '#shared/lib/texts';

/** The games of the deck editor, in its order. */
export const DECK_GAMES = [
  'MTG',
  'POKEMON_TCG',
  'LORCANA',
  'ONE_PIECE_TCG',
  'STAR_WARS_UNLIMITED',
  'YU_GI_OH',
  'RIFTBOUND',
] as const;

export type DeckGame = (typeof DECK_GAMES)[number];

export interface DeckFacet {
  /** The game's id in the service's card catalog. */
  packId: string;
  /** The facet of the card catalog that holds the possible identities of a deck. */
  facetId: string;
  label: string;
}

/**
 * The Record type demands an entry for each of the DECK_GAMES, so a new game doesn't compile until
 * it has a facet. Only YU_GI_OH uses a facet other than "colors".
 */
export const DECK_FACETS: Readonly<Record<DeckGame, DeckFacet>> = {
  MTG: { packId: 'mtg', facetId: 'colors', label: 'Colour' },
  POKEMON_TCG: { packId: 'pokemon-tcg', facetId: 'colors', label: 'Energy' },
  LORCANA: { packId: 'lorcana', facetId: 'colors', label: 'Ink' },
  ONE_PIECE_TCG: { packId: 'onepiece', facetId: 'colors', label: 'Colour' },
  STAR_WARS_UNLIMITED: { packId: 'swu', facetId: 'colors', label: 'Aspect' },
  RIFTBOUND: { packId: 'riftbound', facetId: 'colors', label: 'Domain' },
  YU_GI_OH: { packId: 'yugioh', facetId: 'attribute', label: 'Attribute' },
};

export const DECK_LIMITS = {
  perGame: 25,
  name: 40,
  description: 280,
  /** The minimum number of players before an archetype appears in public statistics. */
  publicMinPlayers: 3,
} as const;

export function isDeckGame(value: unknown): value is DeckGame {
  return isOneOf(DECK_GAMES, value);
}

/** Lower case, without accents and punctuation, to compare deck names. */
export function normalizeDeckName(name: unknown): string {
  // The cut can fall right behind a space: 39 letters, a space and another word leave 39 letters
  // and the space. The second trim removes it, so that it can't make two names differ.
  return foldText(textOf(name))
    .replace(/[^a-z0-9]+/g, ' ')
    .trim()
    .slice(0, DECK_LIMITS.name)
    .trim();
}

export interface DeckValidation {
  ok: boolean;
  name: string;
  description: string | null;
  errors: { name?: string; description?: string };
}

/**
 * Lengths count after trimming. The name is returned even if it is refused, while a refused
 * description becomes null, just like an empty one; only `errors` tells these two apart.
 */
export function validateDeck(input: { name?: unknown; description?: unknown } | null): DeckValidation {
  const given = recordOf(input);
  const name = textOf(given.name).trim();
  const description = textOf(given.description).trim();
  const nameError = deckNameError(name);
  const descriptionError = deckDescriptionError(given.description, description);
  return {
    ok: !nameError && !descriptionError,
    name,
    description: descriptionError ? null : description || null,
    errors: {
      ...(nameError && { name: nameError }),
      ...(descriptionError && { description: descriptionError }),
    },
  };
}

function deckNameError(name: string): string | null {
  if (!name) return 'Give the deck a name';
  if (name.length > DECK_LIMITS.name) return `Name must be ${DECK_LIMITS.name} characters or fewer`;
  // A name such as "!!!" isn't empty, but nothing of it is left after normalizing, so it couldn't
  // be told apart from other such names.
  return normalizeDeckName(name) ? null : 'Name needs at least one letter or number (A–Z, 0–9)';
}

function deckDescriptionError(given: unknown, trimmed: string): string | null {
  // Looks at the value as given, because the trimmed text no longer shows which type it had. Null
  // and undefined pass, as a description is optional.
  if (given != null && typeof given !== 'string') return 'Description must be text';
  const isTooLong = trimmed.length > DECK_LIMITS.description;
  return isTooLong ? `Description must be ${DECK_LIMITS.description} characters or fewer` : null;
}

export function constructedFormatsOf(gameType: unknown): { id: string; name: string }[] {
  if (!isDeckGame(gameType)) return [];
  return formatsFor(gameType)
    .filter(({ constructed }) => constructed)
    .map(({ id, name }) => ({ id, name }));
}

/** The card of a deck that sets the start value of a match. */
export type DeckStartKind = 'base' | 'leader';

const START_CARDS: Readonly<Record<string, DeckStartKind>> = {
  STAR_WARS_UNLIMITED: 'base',
  ONE_PIECE_TCG: 'leader',
};

/**
 * Null means that the game has no such card, or that the value is not a known game.
 */
export function deckStartKind(gameType: unknown): DeckStartKind | null {
  return ownValue(START_CARDS, gameType) ?? null;
}

export function deckStartLabel(kind: DeckStartKind): string {
  return kind === 'base' ? 'Base' : 'Leader';
}
