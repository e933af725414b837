/*
 * Answers an administrator's search for shops near a place with made-up suggestions, and lets
 * single suggestions be dismissed. The id of a suggestion is built from the area and its position,
 * so the same search yields the same ids and a dismissal still holds the next time. Dismissals and
 * search times live in memory and are shared by all administrators.
 */
import type { PlaceSuggestion, SuggestionsAnswer } from '#shared/api/place-suggestions';
import { DAY_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { shopBook } from '../shops/shop-book';
import { staffCalls } from './staff-calls';

/**
 * One budget for all administrators together, counted over the last 24 hours and not per calendar
 * day.
 */
const SEARCHES_A_DAY = 20;
const NAMES = ['The Tin Meeple', 'Dragon & Daughters', 'Sleeve Street Games'];

/** Stands in for a map provider's search: returns a few made-up shops near any place. */
export function adminPlaces({ http, use }: Ground) {
  const { now } = use(clock);
  const { admin } = use(staffCalls);
  const { shops } = use(shopBook);
  const dismissed = new Set<string>();
  let searches: number[] = [];

  http.post('/api/admin/places/suggest', admin, async (c) => {
    const area = textOf((await bodyFields(c)).area).trim();
    if (!area) throw new Refusal(400, 'Name a city, a state or a ZIP code.');
    // A search made exactly one day ago has already left the window and frees its place.
    searches = searches.filter((at) => at > now().getTime() - DAY_MS);
    if (searches.length >= SEARCHES_A_DAY) throw new Refusal(429, 'No searches are left today.');
    // Recorded after the check, so a refused search uses up nothing.
    searches.push(now().getTime());
    const suggestions = NAMES.map((name, index): PlaceSuggestion => {
      // Gives 12, 42 and 72 Corner Street for the three names.
      const address = `${12 + 30 * index} Corner Street`;
      return {
        placeId: `${area.toLowerCase()}-${index}`,
        name,
        formattedAddress: `${address}, ${area}`,
        address,
        city: /\d/.test(area) ? '' : area,
        state: '',
        zipCode: /^\d{5}$/.test(area) ? area : '',
      };
    });
    c.var.log('places_searched', 'area', area);
    const settled = new Set([...dismissed, ...shops.map(({ placeId }) => placeId)]);
    return c.json<SuggestionsAnswer>({
      suggestions: suggestions.filter(({ placeId }) => !settled.has(placeId)),
      remainingToday: SEARCHES_A_DAY - searches.length,
    });
  });

  http.post('/api/admin/places/dismiss', admin, async (c) => {
    const placeId = textOf((await bodyFields(c)).placeId);
    dismissed.add(placeId);
    c.var.log('place_dismissed', 'place', placeId);
    return c.body(null, 204);
  });
}
