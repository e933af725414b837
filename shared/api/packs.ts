import { GAME_TYPES } from '#shared/games/game-types';
import { filledText, number, oneOf, optional, type Read, record, text, where } from '#shared/lib/reading';
import { isValidPackId } from '#shared/packs/pack-ids';

/** An entry of GET `/api/packs`. GET `/api/packs/<id>/download` answers the pack itself, as a zip archive. */
export const OfferedPack = record({
  /** Also the name of the pack's folder on the player's disk. */
  id: where(text, isValidPackId),
  name: filledText,
  /** Numbers with dots between them. */
  version: filledText,
  /** Packs of games that this version of the client doesn't know are of no use to it. */
  gameType: oneOf(GAME_TYPES),
  description: text,
  summary: optional(text),
  credit: optional(text),
  /** Of the archive, in bytes. */
  size: number,
  /** Of pictures beside the archive, in bytes. */
  imagesSize: number,
});
export type OfferedPack = Read<typeof OfferedPack>;
