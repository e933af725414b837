import { id, list, type Read, record, text } from '#shared/lib/reading';

/** GET `/api/me/shops`: the shops where the signed-in player is staff. */
export const MyShopsAnswer = record({ shops: list(record({ id, name: text })) });
export type MyShopsAnswer = Read<typeof MyShopsAnswer>;
