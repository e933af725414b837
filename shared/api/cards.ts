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

/** What a player can look up of the card games: `/api/tcg/…` A number on a card is as good as its text. */

/** One of `/api/tcg/games`. */
export const TcgGameSummary = record({
  /** The game's name in the addresses below, as `TCG_GAME_SLUGS` lists them. */
  id,
  cardCount: number,
});
export type TcgGameSummary = Read<typeof TcgGameSummary>;

/** One of `/api/tcg/<game>/sets`. */
export const TcgSet = record({
  code: id,
  name: text,
  /** YYYY-MM-DD */
  releasedAt: optional(date),
  /** How many cards it holds. */
  count: number,
});
export type TcgSet = Read<typeof TcgSet>;

const numberOrText = optional(either(number, text));
/** The identities of a card: one, several with "/" between them, or a list. */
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

/** As the catalog has it: what draws a card looks for more in it than is named here. */
export const TcgCard = openRecord({
  /** Nothing else in the game's catalog has it. */
  id,
  name: text,
  set: text,
  /** The catalog's own reference to a picture, which no screen draws. */
  image: text,
  /** How the printed card is held. */
  orientation: optional(oneOf(['landscape', 'portrait'])),
  /** Within its set. */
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
  /** Names with "/" between them. */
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

  // Where some games name the identities of a card.
  ink: textOrTexts,
  color: textOrTexts,
  aspects: textOrTexts,
  domain: textOrTexts,
});
export type TcgCard = Read<typeof TcgCard>;

/** `/api/tcg/<game>/cards`: those that match, some at a time. */
export const TcgCardPage = record({
  /** From 1. */
  page: number,
  pageSize: withDefault(
    where(number, (size) => size > 0),
    60,
  ),
  /** On all pages together. */
  total: number,
  cards: list(TcgCard),
});
export type TcgCardPage = Read<typeof TcgCardPage>;

/** One of `/api/tcg/<game>/facets`: what the cards can be narrowed down and sorted by. */
export const TcgFacet = record({
  /** The query key of its values; those of a range end in "Min" and "Max". */
  id,
  label: text,
  /** "enum-search" has so many values that players will search them. */
  kind: oneOf(['enum', 'enum-search', 'range']),
  values: list(record({ value: id, label: optional(text), count: optional(number) })),
  min: optional(number),
  max: optional(number),
});
export type TcgFacet = Read<typeof TcgFacet>;

/** As much of a facet as those read who look for a deck's colours. */
export const DeckFacet = record({ id, values: givenList(record({ value: id })) });

/** `/api/tcg/<game>/quickref`: the rules in short. */
export const TcgQuickRef = record({
  name: text,
  /** Headings, lists, paragraphs and bold words. */
  markdown: longText,
  rulesUrl: text,
});
export type TcgQuickRef = Read<typeof TcgQuickRef>;
