/*
 * Builds a complete shop event record from a shop and the few fields a caller has, with a fresh id
 * and new empty lists and sets for each event.
 */
import { randomUUID } from 'node:crypto';
import type { Shop, ShopEvent } from '../shop';

type Given = Partial<Omit<ShopEvent, 'shop'>> & Pick<ShopEvent, 'title' | 'startDate'>;

/** An event with defaults for all fields that aren't given. */
export function newEvent(shop: Shop, given: Given): ShopEvent {
  // The spread of the given fields comes last, so each key it holds replaces the default above.
  return {
    id: randomUUID(),
    shop,
    description: null,
    eventType: null,
    games: [],
    format: null,
    cost: null,
    capacity: null,
    imageUrl: null,
    useShopLogo: false,
    endDate: null,
    timeZone: null,
    seriesId: null,
    agenda: [],
    prizes: null,
    signupUrl: null,
    bannedHeroes: [],
    bannedCards: [],
    recurring: null,
    requireApproval: false,
    status: 'published',
    pendingTournament: null,
    registrations: [],
    likes: new Set(),
    boosts: new Set(),
    ...given,
  };
}
