import { id, list, type Read, record, text } from '#shared/lib/reading';

/** As much as is read of the shop's media library here. */
export const AdPictures = record({ items: list(record({ id, url: text, title: text })) });
export type AdPicture = Read<typeof AdPictures>['items'][number];
