import {
  date,
  either,
  flag,
  givenList,
  id,
  list,
  longText,
  number,
  oneOf,
  openRecord,
  optional,
  type Read,
  record,
  looseText as text,
  where,
  withDefault,
} from '#shared/lib/reading';

/** The card catalogs of the card games: `/api/tcg/…` Printed values may come as numbers or as text. */

/** An entry of `/api/tcg/games`. */
export const TcgGameSummary = record({
  /** The game's slug in the paths below, see `TCG_GAME_SLUGS`. */
  id,
  cardCount: number,
});
export type TcgGameSummary = Read<typeof TcgGameSummary>;

/** An entry of `/api/tcg/<game>/sets`. */
export const TcgSet = record({
  code: id,
  name: text,
  /** YYYY-MM-DD */
  releasedAt: optional(date),
  /** The number of cards in the set. */
  count: number,
});
export type TcgSet = Read<typeof TcgSet>;

const numberOrText = optional(either(number, text));
/** One colour identity, several separated by "/", or a list. */
const textOrTexts = optional(either(text, list(text)));

const TypedValue = record({ type: text, value: text });

const SwuBack = record({
  name: text,
  type: text,
  subtitle: text,
  power: numberOrText,
  hp: numberOrText,
  text,
  epicAction: text,
});

/** A catalog entry. It is an open record, because the code that draws cards reads more fields than are listed here. */
export const TcgCard = openRecord({
  /** Unique within the game's catalog. */
  id,
  name: text,
  set: text,
  /** The catalog's own image reference. No screen displays it. */
  image: text,
  /** How the printed card is meant to be held. */
  orientation: optional(oneOf(['landscape', 'portrait'])),
  /** The collector number within the set. */
  number: numberOrText,
  text: optional(text),
  type: optional(text),
  rarity: optional(text),
  cost: numberOrText,
  /** Keys of `CARD_COLOR_IDENTITIES`. */
  colors: textOrTexts,
  subtypes: optional(list(text)),
  attribute: textOrTexts,
  level: numberOrText,
  atk: numberOrText,
  def: numberOrText,
  power: numberOrText,
  toughness: numberOrText,
  artist: optional(text),
  scryfallImage: optional(text),

  // Pokémon
  stage: optional(text),
  evolvesFrom: optional(text),
  hp: numberOrText,
  abilities: optional(list(record({ type: text, name: text, text }))),
  attacks: optional(list(record({ cost: list(text), name: text, damage: numberOrText, text }))),
  rules: optional(list(text)),
  weaknesses: optional(list(TypedValue)),
  resistances: optional(list(TypedValue)),
  retreat: optional(number),
  regulationMark: optional(text),

  // Star Wars: Unlimited
  subtitle: optional(text),
  epicAction: optional(text),
  /** Arena names separated by "/". */
  arena: optional(text),
  traits: optional(list(text)),
  unique: optional(flag),
  back: optional(SwuBack),

  // Lorcana, One Piece, Riftbound
  lore: numberOrText,
  strength: numberOrText,
  willpower: numberOrText,
  counter: numberOrText,
  might: numberOrText,

  // Depending on the game, the colour identities are in one of these fields.
  ink: textOrTexts,
  color: textOrTexts,
  aspects: textOrTexts,
  domain: textOrTexts,
});
export type TcgCard = Read<typeof TcgCard>;

/** `/api/tcg/<game>/cards`: one page of matching cards. */
export const TcgCardPage = record({
  /** The first page is 1. */
  page: number,
  pageSize: withDefault(
    where(number, (size) => size > 0),
    60,
  ),
  /** The number of matches on all pages. */
  total: number,
  cards: list(TcgCard),
});
export type TcgCardPage = Read<typeof TcgCardPage>;

/** An entry of `/api/tcg/<game>/facets`: a property by which cards can be filtered and sorted. */
export const TcgFacet = record({
  /** The query parameter for its values. A range uses two, ending in "Min" and "Max". */
  id,
  label: text,
  /** "enum-search" has too many values for a plain list, so players search them. */
  kind: oneOf(['enum', 'enum-search', 'range']),
  values: list(record({ value: id, label: optional(text), count: optional(number) })),
  min: optional(number),
  max: optional(number),
});
export type TcgFacet = Read<typeof TcgFacet>;

/** The part of a facet needed to read a deck's colours. */
export const DeckFacet = record({ id, values: givenList(record({ value: id })) });

/** `/api/tcg/<game>/quickref`: a short version of the rules. */
export const TcgQuickRef = record({
  name: text,
  /** Markdown with headings, lists, paragraphs and bold text only. */
  markdown: longText,
  rulesUrl: text,
});
export type TcgQuickRef = Read<typeof TcgQuickRef>;
