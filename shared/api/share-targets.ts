import { id, list, orNull, picture, type Read, record, text } from '#shared/lib/reading';

/** The fields needed to pick something to share, from calls that other screens read in full. */

const Named = record({ id, name: text });

/** GET `/api/players/search?q=<part of a name>` */
export const FoundPlayers = list(record({ id, displayName: text, avatarUrl: orNull(picture) }));
export type FoundPlayers = Read<typeof FoundPlayers>;

/** GET `/api/shops?q=<words>&page=<1 and up>` */
export const FoundShops = record({ shops: list(record({ ...Named.fields, city: text })) });
export type FoundShops = Read<typeof FoundShops>;

/** GET `/api/events?q=<words>&page=<1 and up>&pageSize=<number>&from=<ISO time>` */
export const FoundEvents = record({ events: list(record({ id, title: text })) });
export type FoundEvents = Read<typeof FoundEvents>;

/** GET `/api/groups?q=<words>`, and `/api/groups/mine` */
export const FoundHouses = list(Named);
export type FoundHouses = Read<typeof FoundHouses>;
