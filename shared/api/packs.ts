import type { GameType } from '#shared/games/game-types';

/** An entry of GET `/api/packs`. GET `/api/packs/<id>/download` answers the pack itself, as a zip archive. */
export interface OfferedPack {
  /** Also the name of the pack's folder on the player's disk. */
  id: string;
  name: string;
  /** Numbers with dots between them. */
  version: string;
  gameType: GameType;
  description: string;
  summary?: string;
  credit?: string;
  /** Of the archive, in bytes. */
  size: number;
  /** Of pictures beside the archive, in bytes. */
  imagesSize: number;
}
