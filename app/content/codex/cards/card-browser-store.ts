/*
 * Holds the state of the card browser and loads sets, facets and pages of cards from the catalog
 * service. `show` resets the state and starts all three loads. Changes of the selection go through
 * `narrow`, which returns to page 1 and requests the cards again. When facets arrive, selected
 * values they don't offer are removed, which may cause one more search. Each kind of request has
 * its own abort signal, and an answer is stored only while its signal is live, so late answers
 * can't overwrite newer ones.
 */
import { type TcgCard, TcgCardPage, TcgFacet, TcgSet } from '#shared/api/cards';
import { wrapIndex } from '#shared/lib/lists';
import { list, type Read, type Schema } from '#shared/lib/reading';
import { callService, FailedCall } from '../../../core/api/call-service';
import type { NumberRange } from '../../../core/kit/filters/filter-facet';
import { createPlayerStore } from '../../../core/session/player-store';
import {
  type CardFilters,
  cardSearchParams,
  cardSortOptions,
  NO_FILTERS,
  pruneEnumSelection,
  pruneRangeSelection,
} from './card-filters';

const TYPING_PAUSE_MS = 300;

interface Browsing extends CardFilters {
  /** The game's name in the card catalog, or "" if no game is open. */
  game: string;
  sets: readonly TcgSet[];
  facets: readonly TcgFacet[];
  /** The typed text. `query` follows when the player stops typing. */
  searchText: string;
  /** The last requested page. */
  page: number;
  /** The cards of all loaded pages. */
  cards: readonly TcgCard[];
  lastPage: Pick<TcgCardPage, 'total' | 'pageSize'> | null;
  isLoading: boolean;
  hasFailed: boolean;
  /** The card whose details are open. */
  selectedCard: TcgCard | null;
  /** The id of the card for the address. */
  namedCard: string | null;
}

const NOTHING: Browsing = {
  ...NO_FILTERS,
  game: '',
  sets: [],
  facets: [],
  searchText: '',
  page: 1,
  cards: [],
  lastPage: null,
  isLoading: false,
  hasFailed: false,
  selectedCard: null,
  namedCard: null,
};

interface CardBrowserStore extends Browsing {
  /** Opens a game. If `linkedCard` is on the first page, its details are opened. */
  show(game: string, linkedCard: string | null): void;
  leave(): void;
  selectSets(codes: readonly string[]): void;
  selectValues(facetId: string, values: readonly string[]): void;
  selectRange(facetId: string, range: NumberRange): void;
  sortBy(sort: string): void;
  search(text: string): void;
  /** Keeps the sort order. */
  clearFilters(): void;
  loadMore(): void;
  retry(): void;
  openCard(card: TcgCard): void;
  closeCard(): void;
  /** Shows the previous or next of the loaded cards. Wraps around at both ends. */
  stepCard(step: -1 | 1): void;
}

/** Returns a function that aborts the previous request and returns the signal for the next one. */
function onlyOne() {
  let latest = new AbortController();
  return () => {
    latest.abort();
    latest = new AbortController();
    return latest.signal;
  };
}

/**
 * 61 cards at 60 per page make 2 pages. An empty result and a missing answer both count as 1 page.
 */
export function pageTotal({ lastPage }: Pick<Browsing, 'lastPage'>): number {
  return lastPage ? Math.max(1, Math.ceil(lastPage.total / lastPage.pageSize)) : 1;
}

/**
 * Sets count as filters, the sort order doesn't. Typed text counts at once, before `query`
 * follows.
 */
export function isFiltered({ selectedSets, enumSelection, rangeSelection, searchText }: Browsing): boolean {
  return selectedSets.length + enumSelection.size + rangeSelection.size > 0 || searchText !== '';
}

/** The card browser of the codex. */
export const useCardBrowserStore = createPlayerStore<CardBrowserStore>((set, get, ended) => {
  // Separate signals, so that a new search for cards doesn't abort a running request for sets or
  // facets.
  const [beginSets, beginFacets, beginCards] = [onlyOne(), onlyOne(), onlyOne()];
  // The card from a link, kept until the first answer with cards has been checked for it.
  let linked: string | null = null;
  let typing: ReturnType<typeof setTimeout> | undefined;

  function ask<S extends Schema>(path: string, schema: S, signal: AbortSignal): Promise<Read<S>> {
    return callService(`/api/tcg/${encodeURIComponent(get().game)}/${path}`, schema, { signal });
  }

  async function loadSets(): Promise<void> {
    const signal = beginSets();
    // A failure counts as an empty list and doesn't set `hasFailed`, which is about the cards
    // alone.
    const sets = await ask('sets', list(TcgSet), signal).catch(() => []);
    if (!signal.aborted) set({ sets });
  }

  async function loadFacets(): Promise<void> {
    const signal = beginFacets();
    const query = new URLSearchParams(get().selectedSets.map((code) => ['set', code]));
    try {
      const facets = await ask(query.size > 0 ? `facets?${query}` : 'facets', list(TcgFacet), signal);
      if (!signal.aborted) takeFacets(facets);
    } catch (error) {
      if (signal.aborted) return;
      // Without a response, the selection may still be valid. After a refusal it isn't.
      if (error instanceof FailedCall && error.status === 0) set({ facets: [] });
      else takeFacets([]);
    }
  }

  /** Removes selected values that the chosen sets don't offer. */
  function takeFacets(facets: readonly TcgFacet[]): void {
    set({ facets });
    const { enumSelection, rangeSelection, sort } = get();
    // An empty list of facets says nothing about the sort order, so it's kept. The default order
    // "" isn't among the options, but is replaced by itself.
    const isKnown = facets.length === 0 || cardSortOptions(facets).some(({ value }) => value === sort);
    const held = {
      enumSelection: pruneEnumSelection(enumSelection, facets),
      rangeSelection: pruneRangeSelection(rangeSelection, facets),
      sort: isKnown ? sort : '',
    };
    // The prune functions return the same object if nothing was removed, so comparing identity is
    // enough. Without this check, each answer with facets would repeat the search for cards.
    const isWhole =
      held.enumSelection === enumSelection && held.rangeSelection === rangeSelection && held.sort === sort;
    if (!isWhole) narrow(held);
  }

  async function loadCards(): Promise<void> {
    const signal = beginCards();
    set({ isLoading: true, hasFailed: false });
    const { page } = get();
    try {
      const answer = await ask(`cards?${cardSearchParams(get(), page)}`, TcgCardPage, signal);
      // `isLoading` now belongs to a newer request or was reset by `leave`, so it mustn't be
      // touched.
      if (signal.aborted) return;
      // Every change of the selection goes back to page 1, so appended pages belong to the same
      // selection.
      const cards = page === 1 ? answer.cards : [...get().cards, ...answer.cards];
      set({ cards, lastPage: answer, isLoading: false });
      followLink();
    } catch {
      if (!signal.aborted) set({ isLoading: false, hasFailed: true });
    }
  }

  function followLink(): void {
    const { cards } = get();
    if (cards.length === 0) return;
    if (linked) set({ selectedCard: cards.find(({ id }) => id === linked) ?? null });
    linked = null;
  }

  function narrow(changes: Partial<CardFilters>): void {
    set({ ...changes, page: 1 });
    void loadCards();
  }

  function endAll(): void {
    clearTimeout(typing);
    // Called only to abort the running request. The new signal isn't used.
    for (const begin of [beginSets, beginFacets, beginCards]) begin();
  }
  ended.addEventListener('abort', endAll);

  return {
    ...NOTHING,

    show(game, linkedCard) {
      endAll();
      linked = linkedCard;
      // Must come before the loads, because `ask` reads the game from the store.
      set({ ...NOTHING, game });
      void loadSets();
      void loadFacets();
      void loadCards();
    },

    leave() {
      endAll();
      set(NOTHING);
    },

    selectSets(selectedSets) {
      // Searches at once with the filters chosen so far. If the facets of the new sets lack some
      // of them, `takeFacets` searches again.
      narrow({ selectedSets });
      void loadFacets();
    },

    selectValues(facetId, values) {
      // A copy, because the store starts with the map of `NO_FILTERS`, and changing that in place
      // would alter the empty selection for good.
      const enumSelection = new Map(get().enumSelection);
      if (values.length > 0) enumSelection.set(facetId, values);
      else enumSelection.delete(facetId);
      narrow({ enumSelection });
    },

    selectRange(facetId, { min, max }) {
      const rangeSelection = new Map(get().rangeSelection);
      const held = rangeSelection.get(facetId) ?? { min: null, max: null };
      // Also covers an empty range for a facet that has no entry, so that it doesn't start a
      // search.
      if (held.min === min && held.max === max) return;
      if (min === null && max === null) rangeSelection.delete(facetId);
      else rangeSelection.set(facetId, { min, max });
      narrow({ rangeSelection });
    },

    sortBy: (sort) => narrow({ sort }),

    search(searchText) {
      set({ searchText });
      clearTimeout(typing);
      typing = setTimeout(() => {
        const query = searchText.trim();
        // Typing a space after "goose" changes the field but not the trimmed query, so no search
        // is needed.
        if (query !== get().query) narrow({ query });
      }, TYPING_PAUSE_MS);
    },

    clearFilters() {
      // A pending timer would otherwise bring the cleared text back as `query`.
      clearTimeout(typing);
      // Read before `narrow` empties the sets, since facets are loaded again only if sets had been
      // chosen.
      const { selectedSets, sort } = get();
      set({ searchText: '' });
      narrow({ ...NO_FILTERS, sort });
      if (selectedSets.length > 0) void loadFacets();
    },

    loadMore() {
      // Another call during a request would abort it and ask for the page after, which leaves a
      // gap in `cards`.
      if (get().isLoading) return;
      set({ page: Math.min(pageTotal(get()), get().page + 1) });
      void loadCards();
    },

    // `page` stays as it is, so a failed page 2 is requested again and appended to page 1.
    retry() {
      // These may have failed as well.
      void loadSets();
      void loadFacets();
      void loadCards();
    },

    openCard: (card) => set({ selectedCard: card, namedCard: card.id }),
    closeCard: () => set({ selectedCard: null, namedCard: null }),

    stepCard(step) {
      const { cards, selectedCard } = get();
      const index = cards.findIndex(({ id }) => id === selectedCard?.id);
      // With 3 cards, a step of 1 from index 2 leads to index 0. If the open card isn't among the
      // loaded ones, `index` is -1 and nothing opens.
      const next = cards[wrapIndex(index, cards.length, step)];
      if (index >= 0 && next) get().openCard(next);
    },
  };
});
