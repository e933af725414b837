/*
 * Filters, sorts and pages a list of cards, and counts the values that the filters can offer.
 * Cards are read by field name through one helper that turns single values and lists into texts,
 * so the games' facet lists alone decide what can be filtered. A search narrows by set first, then
 * by words and facets, and sorts before it cuts out the page.
 */
import type { TcgCard, TcgCardPage, TcgFacet } from '#shared/api/cards';
import { identityLabel } from '#shared/cards/identities';
import type { GameType } from '#shared/games/game-types';
import { clamp } from '#shared/lib/numbers';
import { foldText } from '#shared/lib/search';
import { compareNames, type Order, sortedBy } from '#shared/lib/sorting';
import type { FacetSpec } from './games/card-game';

type Cards = readonly TcgCard[];

const PAGE_SIZE_MAX = 100;

/** The values of a field as a list of texts; empty when the card has none. */
function valuesOf(card: TcgCard, field: keyof TcgCard): string[] {
  // `type: 'Land'` gives `['Land']` and `colors: ['W']` gives `['W']`, so callers needn't know
  // whether a field holds a list.
  return [card[field]].flat().flatMap((value) => (value === undefined ? [] : [String(value)]));
}

function numbersOf(card: TcgCard, field: keyof TcgCard): number[] {
  // Texts that aren't numbers are dropped: a cost of `{2}{G}` yields nothing.
  return valuesOf(card, field).map(Number).filter(Number.isFinite);
}

export function cardsOfSets(cards: Cards, codes: readonly string[]): Cards {
  // No codes means no restriction, not an empty result.
  return codes.length === 0 ? cards : cards.filter(({ set }) => codes.includes(set));
}

export function facetsOf(cards: Cards, specs: readonly FacetSpec[], game: GameType): TcgFacet[] {
  return specs.map((spec): TcgFacet => {
    if (spec.kind === 'range') {
      const numbers = cards.flatMap((card) => numbersOf(card, spec.id));
      return { ...spec, values: [], min: Math.min(...numbers), max: Math.max(...numbers) };
    }
    const counts = new Map<string, number>();
    // A card with several values counts once for each, so the counts can add up to more than the
    // number of cards.
    for (const value of cards.flatMap((card) => valuesOf(card, spec.id))) {
      counts.set(value, (counts.get(value) ?? 0) + 1);
    }
    const values = [...counts].map(([value, count]) => ({ value, label: identityLabel(game, value), count }));
    // `enum` values stay in the order in which the cards first show them; `enum-search` values are
    // sorted by label.
    return { ...spec, values: spec.kind === 'enum' ? values : sortedBy(values, byLabel) };
  });
}

const byLabel: Order<{ label: string }> = (a, b) => compareNames(a.label, b.label);

/** True if the card's name, type, text and subtypes contain all the words. */
function matchesWords(card: TcgCard, words: readonly string[]): boolean {
  // Words match anywhere inside other words, and each may come from a different field. A missing
  // text joins as nothing, and a search without words matches every card.
  const written = foldText([card.name, card.type, card.text, ...(card.subtypes ?? [])].join(' '));
  return words.every((word) => written.includes(word));
}

/**
 * Within a facet one matching value is enough: `colors=Ruby&colors=Steel` finds cards of either.
 * `findCards` requires all facets to match.
 */
function matchesFacet(card: TcgCard, { id, kind }: FacetSpec, query: URLSearchParams): boolean {
  if (kind !== 'range') {
    const wanted = query.getAll(id);
    return wanted.length === 0 || valuesOf(card, id).some((value) => wanted.includes(value));
  }
  const [min, max] = [query.get(`${id}Min`), query.get(`${id}Max`)];
  if (min === null && max === null) return true;
  // Both bounds are inclusive and a missing one is open. Once a bound is given, cards without a
  // number in this field drop out.
  return numbersOf(card, id).some((n) => n >= Number(min ?? -Infinity) && n <= Number(max ?? Infinity));
}

/**
 * `lore-desc` sorts by `lore` downwards, plain `lore` upwards. A list field is compared by its
 * first value.
 */
function orderOf(sort: string): Order<TcgCard> {
  const direction = sort.endsWith('-desc') ? -1 : 1;
  const field = sort.replace(/-desc$/, '') as keyof TcgCard;
  return (a, b) => {
    const [[first], [second]] = [valuesOf(a, field), valuesOf(b, field)];
    // Cards without a value come last in both directions.
    if (first === undefined || second === undefined) return Number(!first) - Number(!second);
    // Numeric comparison puts 9 before 10, although both are texts here.
    return direction * first.localeCompare(second, 'en', { numeric: true });
  };
}

/** The response of `/api/tcg/<game>/cards`. */
export function findCards(cards: Cards, facets: readonly FacetSpec[], query: URLSearchParams): TcgCardPage {
  const words = foldText(query.get('q') ?? '')
    .split(/\s+/)
    .filter(Boolean);
  const found = cardsOfSets(cards, query.getAll('set')).filter(
    (card) => matchesWords(card, words) && facets.every((facet) => matchesFacet(card, facet, query)),
  );
  const sort = query.get('sort');
  const sorted = sort ? sortedBy(found, orderOf(sort)) : found;

  // A missing or zero size becomes 60, and 500 is cut to 100. With size 10, page 2 takes the cards
  // at index 10 to 19, while `total` counts all that were found.
  const pageSize = clamp(Number(query.get('pageSize')) || 60, 1, PAGE_SIZE_MAX);
  const page = Math.max(1, Number(query.get('page')) || 1);
  return {
    page,
    pageSize,
    total: found.length,
    cards: sorted.slice((page - 1) * pageSize, page * pageSize),
  };
}
