import { id, number, openRecord, optional, type Read, text } from '#shared/lib/reading';

/** An entry of GET `/api/packs`. GET `/api/packs/<id>/download` answers the pack itself, as a zip archive. */
export const OfferedPack = openRecord({
  /** Also the name of the pack's folder on the player's disk. */
  id,
  name: text,
  /** Numbers with dots between them. */
  version: text,
  /** A `GameType`, or that of a game that this version of the client doesn't know yet. */
  gameType: text,
  description: text,
  summary: optional(text),
  credit: optional(text),
  /** Of the archive, in bytes. */
  size: number,
  /** Of pictures beside the archive, in bytes. */
  imagesSize: number,
});
export type OfferedPack = Read<typeof OfferedPack>;
