/*
 * Keeps the pinned cards, recent cards and recent queries of each game in memory and in device
 * storage. A change starts from the lists in memory or, if the game has none yet, from the stored
 * ones, so changing a list before ensureLoaded does not lose earlier entries. It then writes the
 * changed list to storage and replaces the game's entry in the store, leaving other games
 * untouched.
 */
import { storedJson } from '#modules/kit/device/stored-value';
import { TcgCard } from '#shared/api/cards';
import { givenText, list, readOr, record, type Schema, text } from '#shared/lib/reading';
import { createDeviceStore } from '../../../core/device/device-store';

const PINS_MAX = 60;
const RECENT_CARDS_MAX = 24;
export const RECENT_QUERIES_MAX = 5;

/** The lookups for one game on this device, newest first. */
interface LookupData {
  pins: readonly TcgCard[];
  recentCards: readonly TcgCard[];
  recentQueries: readonly string[];
}

/** The value until the lists are loaded. */
export const NO_LOOKUPS: LookupData = { pins: [], recentCards: [], recentQueries: [] };

interface CardLookupStore {
  /** Name of the game in the card catalog → its lookups. */
  bySlug: Readonly<Record<string, LookupData>>;
  ensureLoaded(slug: string): void;
  togglePin(slug: string, card: TcgCard): void;
  addRecentCard(slug: string, card: TcgCard): void;
  addRecentQuery(slug: string, query: string): void;
}

/**
 * These three fields must be present in a stored card. An empty image is accepted, a missing one
 * is not.
 */
const StoredCard = record({ ...TcgCard.fields, name: givenText, set: givenText, image: givenText });

function storedList<T>(key: string, entry: Schema<T>) {
  // A value that is not a list reads as empty. Entries that do not fit are left out singly, so one
  // damaged card does not cost the others.
  return storedJson<readonly T[]>('device', `qv_tcg_${key}`, (found) => readOr(list(entry), found, []));
}

const storedLists = (slug: string) => ({
  pins: storedList(`pins:${slug}`, StoredCard),
  recentCards: storedList(`recent_cards:${slug}`, StoredCard),
  recentQueries: storedList(`recent_queries:${slug}`, text),
});

function readLists(slug: string): LookupData {
  const { pins, recentCards, recentQueries } = storedLists(slug);
  return { pins: pins.read(), recentCards: recentCards.read(), recentQueries: recentQueries.read() };
}

const isNot =
  ({ id }: TcgCard) =>
  (other: TcgCard) =>
    other.id !== id;

export const useCardLookupStore = createDeviceStore<CardLookupStore>()((set, get) => {
  const listsOf = (slug: string) => get().bySlug[slug] ?? readLists(slug);
  const keep = (slug: string, lists: LookupData) => set({ bySlug: { ...get().bySlug, [slug]: lists } });

  return {
    bySlug: {},

    ensureLoaded(slug) {
      // Lists already in memory are kept, so mounting another panel does not read the storage
      // again.
      if (!get().bySlug[slug]) keep(slug, readLists(slug));
    },

    togglePin(slug, card) {
      const lists = listsOf(slug);
      const others = lists.pins.filter(isNot(card));
      // A list that got shorter without the card must have contained it, so the toggle unpins.
      // Otherwise the card goes in front, and the 61st pin pushes out the oldest.
      const isPinned = others.length < lists.pins.length;
      const pins = isPinned ? others : [card, ...others].slice(0, PINS_MAX);
      storedLists(slug).pins.write(pins);
      keep(slug, { ...lists, pins });
    },

    addRecentCard(slug, card) {
      const lists = listsOf(slug);
      // Taking out the older entry first keeps the ids unique, which the grid needs for its keys.
      const recentCards = [card, ...lists.recentCards.filter(isNot(card))].slice(0, RECENT_CARDS_MAX);
      storedLists(slug).recentCards.write(recentCards);
      keep(slug, { ...lists, recentCards });
    },

    addRecentQuery(slug, query) {
      const latest = query.trim();
      if (latest === '') return;
      const lists = listsOf(slug);
      // Ignores case when comparing but keeps the latest spelling: "Lightning" replaces
      // "lightning".
      const others = lists.recentQueries.filter((other) => other.toLowerCase() !== latest.toLowerCase());
      const recentQueries = [latest, ...others].slice(0, RECENT_QUERIES_MAX);
      storedLists(slug).recentQueries.write(recentQueries);
      keep(slug, { ...lists, recentQueries });
    },
  };
});
