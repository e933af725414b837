import type { MyShopsAnswer } from '#shared/api/my-shops';
import type { PlayerRecord } from '#shared/api/players';
import type { FoundShops } from '#shared/api/share-targets';
import { matchesQuery } from '#shared/lib/search';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { players } from '../players/players';

export interface Shop {
  id: string;
  name: string;
  city: string;
  state: string;
  /** IANA name. */
  timeZone: string;
  staff: PlayerRecord[];
}

export function shops({ http, use }: Ground) {
  const { cast } = use(players);

  const lantern: Shop = {
    id: 'crooked-lantern',
    name: 'The Crooked Lantern',
    city: 'Chicago',
    state: 'IL',
    timeZone: 'America/Chicago',
    staff: [cast.marlo],
  };
  const badger: Shop = {
    id: 'badger-and-bishop',
    name: 'Badger & Bishop',
    city: 'Denver',
    state: 'CO',
    timeZone: 'America/Denver',
    staff: [],
  };

  const all = [lantern, badger];

  http.get('/api/shops', (c) => {
    const query = c.req.query('q') ?? '';
    const found = all.filter(({ name, city }) => matchesQuery(`${name} ${city}`, query));
    return c.json<FoundShops>({ shops: found.map(({ id, name, city }) => ({ id, name, city })) });
  });

  http.get('/api/me/shops', use(sessions).member, (c) => {
    const staffed = all.filter(({ staff }) => staff.includes(c.var.account.player));
    return c.json<MyShopsAnswer>({ shops: staffed.map(({ id, name }) => ({ id, name })) });
  });

  return { lantern, badger, find: (id: string) => all.find((shop) => shop.id === id) ?? null };
}
