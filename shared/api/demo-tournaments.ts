import { date, givenNumber, id, number, optional, type Read, record, text, where } from '#shared/lib/reading';
import { DEMO_SHOP_ID_MAX } from '#shared/tournament/setup/demo-tournaments';

/** Tournaments played by bots, for demonstrations to shops: `/api/tournament/demo/…` */

/** An entry of GET `…/mine`. */
export const DemoTournamentRow = record({
  id,
  name: text,
  shopName: text,
  preset: text,
  status: text,
  size: number,
  round: number,
  expiresAt: date,
  autoplay: optional(record({ seconds: givenNumber })),
});
export type DemoTournamentRow = Read<typeof DemoTournamentRow>;

/** An entry of GET `…/shops?q=`: an approved shop that a demo can be built for. */
export const DemoShopHit = record({
  id: where(id, ({ length }) => length <= DEMO_SHOP_ID_MAX),
  name: text,
  city: text,
});
export type DemoShopHit = Read<typeof DemoShopHit>;

/** POST `…/build` */
export const DemoBuiltAnswer = record({ id });
