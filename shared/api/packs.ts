import { id, number, openRecord, optional, type Read, text } from '#shared/lib/reading';

/** An entry of GET `/api/packs`. GET `/api/packs/<id>/download` returns the pack as a zip archive. */
export const OfferedPack = openRecord({
  /** Also the name of the pack's folder on disk. */
  id,
  name: text,
  /** Numbers separated by dots. */
  version: text,
  /** A `GameType`, or that of a game that this client doesn't know yet. */
  gameType: text,
  description: text,
  summary: optional(text),
  credit: optional(text),
  /** The size of the archive in bytes. */
  size: number,
  /** The size of images outside the archive, in bytes. */
  imagesSize: number,
});
export type OfferedPack = Read<typeof OfferedPack>;
