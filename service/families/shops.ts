/*
 * Answers two questions from the same list of shops: which ones match a search, open to everybody,
 * and which ones the signed-in player is on the staff of. Both give out a few picked fields, not
 * the whole shop.
 */
import type { MyShopsAnswer } from '#shared/api/my-shops';
import type { FoundShops } from '#shared/api/share-targets';
import { matchesQuery } from '#shared/lib/search';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { memberOf } from '../shops/shop';
import { shopBook } from '../shops/shop-book';

export function shops({ http, use }: Ground) {
  const { shops: all } = use(shopBook);

  http.get('/api/shops', (c) => {
    const query = c.req.query('q') ?? '';
    // Name and city are searched as one text, so a visitor may type either.
    const found = all.filter(({ name, city }) => matchesQuery(`${name} ${city}`, query));
    return c.json<FoundShops>({ shops: found.map(({ id, name, city }) => ({ id, name, city })) });
  });

  http.get('/api/me/shops', use(sessions).member, (c) => {
    const staffed = all.filter((shop) => memberOf(shop, c.var.account.player.id));
    return c.json<MyShopsAnswer>({ shops: staffed.map(({ id, name }) => ({ id, name })) });
  });
}
