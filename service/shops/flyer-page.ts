/*
 * Serves one HTML page with a shop's name, address and games, looked up by the shop id in the
 * query.
 */
import { html } from '#shared/lib/markup';
import type { Ground } from '../core/family';
import { page } from '../core/page';
import { shopBook } from './shop-book';

/** A printable flyer for the shop. */
export function flyerPage({ http, use }: Ground) {
  const { existing } = use(shopBook);
  http.get('/flyer', (c) => {
    const { name, address, city, state, zipCode, games } = existing(c.req.query('shop') ?? '');
    // Joining an empty list of games gives an empty string, which is falsy, so the general wording
    // takes its place.
    const content = html`
      <p>${address}, ${city}, ${state} ${zipCode}</p>
      <p>We play ${games.join(', ') || 'all kinds of games'}. Find our events on Quillmoor.</p>`;
    return c.html(page(name, content));
  });
}
