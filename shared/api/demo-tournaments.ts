import { givenNumber, id, number, optional, type Read, record, text } from '#shared/lib/reading';

/** Tournaments of bots that show a shop what one is like: `/api/tournament/demo/…` */

/** An entry of GET `…/mine`. */
export const DemoTournamentRow = record({
  id,
  name: text,
  shopName: text,
  preset: text,
  status: text,
  size: number,
  round: number,
  expiresAt: text,
  autoplay: optional(record({ seconds: givenNumber })),
});
export type DemoTournamentRow = Read<typeof DemoTournamentRow>;

/** An entry of GET `…/shops?q=`: an approved shop. */
export const DemoShopHit = record({ id, name: text, city: text });
export type DemoShopHit = Read<typeof DemoShopHit>;

/** POST `…/build` */
export const DemoBuiltAnswer = record({ id });
