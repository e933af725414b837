import type { Look } from '#shared/account/look';
import type { AccountIntent } from '#shared/account/signup-choices';
import {
  clearable,
  date,
  flag,
  id,
  idOrNone,
  list,
  map,
  number,
  openRecord,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';
import { DEFAULT_COSMETICS, type PlayerCosmetics } from '#shared/profile/cosmetics';

/** Requests and answers of `/api/players/<id>`. */

/** How a player is shown wherever somebody is named. */
export const PlayerFace = record({
  displayName: text,
  /** A path of the service or an address of its own. */
  avatarUrl: orNull(picture),
});

/** As much of a player as others are told wherever the player is named. */
export const PlayerSummary = record({ id, ...PlayerFace.fields });
export type PlayerSummary = Read<typeof PlayerSummary>;

/** The same of somebody who stands there even without an id. */
export const NamedPlayer = record({ ...PlayerSummary.fields, id: idOrNone });

export const PlayerRecord = openRecord({
  ...PlayerFace.fields,
  /** Whoever asks for a player knows it. */
  id: idOrNone,
  bio: orNull(text),
  eloRating: withDefault(number, 1200),
  /** By game type. */
  skillRatings: map(orNull(number)),
  cosmetics: record({
    activePortraitBorder: withDefault(text, DEFAULT_COSMETICS.activePortraitBorder),
    activeHealColor: withDefault(text, DEFAULT_COSMETICS.activeHealColor),
  }),
  /** Slugs of the heroes that the player owns. */
  collection: list(text),
  /** Since when, by slug. */
  collectionDates: map(text),
  /** ISO time. */
  createdAt: date,
  tagline: orNull(text),
  location: orNull(text),
  /** By kind, as `SOCIAL_KINDS` lists them. */
  links: map(text),
  tags: list(text),
  bannerKey: orNull(text),
  shareDecksCollection: flag,
  /** Hidden from the one who asks. */
  collectionPrivate: flag,
  /** Made up by the service, to try things out. */
  isSample: flag,
});
export type PlayerRecord = Read<typeof PlayerRecord>;

export interface CreatePlayerRequest {
  displayName: string;
}

/** Answers POST `/api/players`. */
export const NewPlayer = record({ ...PlayerRecord.fields, id });

const { displayName, bio, cosmetics, tagline, location, links, tags, bannerKey, shareDecksCollection } =
  PlayerRecord.fields;

/** What players change of their own record. */
const PlayerEdits = record({
  displayName: optional(displayName),
  bio: optional(bio),
  cosmetics: optional(cosmetics),
  tagline: optional(tagline),
  location: optional(location),
  links: clearable(links, {}),
  tags: clearable(tags, []),
  bannerKey: optional(bannerKey),
  shareDecksCollection: clearable(shareDecksCollection, false),
});
export type PlayerEdits = Read<typeof PlayerEdits>;

/** PATCH `/api/players/<id>` */
export interface ProfilePatch extends Omit<PlayerEdits, 'cosmetics'> {
  /** What is left out stays as it was chosen. */
  cosmetics?: Partial<PlayerCosmetics>;
  postalCode?: string | null;
  themePreference?: Look;
  accountIntent?: AccountIntent;
  /** Game types, also those that a client doesn't know yet. */
  preferredGames?: string[];
}

/** PUT `/api/players/<id>/collection` */
export interface CollectionRequest {
  characterIds: string[];
}

/** POST `/api/players/<id>/avatar`, a form with the picture as its field "file". */
export interface AvatarAnswer {
  avatarUrl: string;
}

/** Answers every change of a player with what has become of it, or with the whole record. */
export const EditedPlayer = record({
  ...PlayerEdits.fields,
  avatarUrl: optional(PlayerFace.fields.avatarUrl),
});
export type EditedPlayer = Read<typeof EditedPlayer>;
