import type { Look } from '#shared/account/look';
import type { AccountIntent } from '#shared/account/signup-choices';
import type { GameType } from '#shared/games/game-types';
import { id, orNull, type Read, record, text } from '#shared/lib/reading';
import type { PlayerCosmetics } from '#shared/profile/cosmetics';
import type { SocialKind } from '#shared/profile/social-links';

/** Requests and answers of `/api/players/<id>`. */

export interface PlayerRecord {
  id: string;
  displayName: string;
  /** A path of the service or an address of its own. */
  avatarUrl: string | null;
  bio: string | null;
  eloRating: number;
  skillRatings: Partial<Record<GameType, number | null>>;
  cosmetics: Partial<PlayerCosmetics>;
  /** Slugs of the heroes that the player owns. */
  collection: string[];
  /** Since when, by slug. */
  collectionDates: Record<string, string>;
  /** ISO time. */
  createdAt: string;
  tagline: string | null;
  location: string | null;
  links: Partial<Record<SocialKind, string>>;
  tags: string[];
  bannerKey: string | null;
  shareDecksCollection: boolean;
}

/** As much of a player as others are told wherever the player is named. */
export const PlayerSummary = record({ id, displayName: text, avatarUrl: orNull(text) });
export type PlayerSummary = Read<typeof PlayerSummary>;

export interface CreatePlayerRequest {
  displayName: string;
}

/** What players change of their own record. */
export type EditableField =
  | 'displayName'
  | 'bio'
  | 'cosmetics'
  | 'tagline'
  | 'location'
  | 'links'
  | 'tags'
  | 'bannerKey'
  | 'shareDecksCollection';

/** PATCH `/api/players/<id>`, answered with the record as it is then. */
export interface PlayerChanges extends Partial<Pick<PlayerRecord, EditableField>> {
  postalCode?: string | null;
  themePreference?: Look;
  accountIntent?: AccountIntent;
  preferredGames?: GameType[];
}

/** PUT `/api/players/<id>/collection` */
export interface CollectionRequest {
  characterIds: string[];
}

/** POST `/api/players/<id>/avatar`, a form with the picture as its field "file". */
export interface AvatarAnswer {
  avatarUrl: string;
}
