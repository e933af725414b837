/*
 * Answers with a shop's ad slides and playlists as the shop's record holds them; both requests
 * only read, and both ask shopFor for the shop with the action 'media.manage', so the same right
 * covers the two lists.
 */
import type { AdSlidesAnswer, PlaylistsAnswer } from '#shared/api/shop-ads';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { shopBook } from '../shop-book';

/** What a shop advertises on its screens. */
export function ads({ http, use }: Ground) {
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);

  http.get('/api/shops/:id/ad-slides', member, (c) => {
    const { adSlides } = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    return c.json<AdSlidesAnswer>({ slides: adSlides });
  });

  http.get('/api/shops/:id/playlists', member, (c) => {
    const { playlists } = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    return c.json<PlaylistsAnswer>({ playlists });
  });
}
