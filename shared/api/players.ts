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

/** The fields needed to show a player wherever one is mentioned. */
export const PlayerFace = record({
  displayName: text,
  /** A path on the service or a URL. */
  avatarUrl: orNull(picture),
});

/** A player as others see them in lists and mentions. */
export const PlayerSummary = record({ id, ...PlayerFace.fields });
export type PlayerSummary = Read<typeof PlayerSummary>;

/** Like `PlayerSummary`, but the id may be missing. */
export const NamedPlayer = record({ ...PlayerSummary.fields, id: idOrNone });

export const PlayerRecord = openRecord({
  ...PlayerFace.fields,
  /** May be missing: the caller requested the player by id. */
  id: idOrNone,
  bio: orNull(text),
  eloRating: withDefault(number, 1200),
  /** Game type → rating. */
  skillRatings: map(orNull(number)),
  cosmetics: record({
    activePortraitBorder: withDefault(text, DEFAULT_COSMETICS.activePortraitBorder),
    activeHealColor: withDefault(text, DEFAULT_COSMETICS.activeHealColor),
  }),
  /** Slugs of the heroes that the player owns. */
  collection: list(text),
  /** Hero slug → ISO date on which the player added it. */
  collectionDates: map(text),
  /** ISO time. */
  createdAt: date,
  tagline: orNull(text),
  location: orNull(text),
  /** Kind of link → address; see `SOCIAL_KINDS`. */
  links: map(text),
  tags: list(text),
  bannerKey: orNull(text),
  shareDecksCollection: flag,
  /** The collection is hidden from the viewer. */
  collectionPrivate: flag,
  /** A sample player that the service created for demonstration. */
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

/** The fields of their own record that players can edit. */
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
  /** Omitted members stay unchanged. */
  cosmetics?: Partial<PlayerCosmetics>;
  postalCode?: string | null;
  themePreference?: Look;
  accountIntent?: AccountIntent;
  /** Game types, including ones that this client may not know. */
  preferredGames?: string[];
}

/** PUT `/api/players/<id>/collection` */
export interface CollectionRequest {
  characterIds: string[];
}

/** POST `/api/players/<id>/avatar`: a form with the image in the field "file". */
export interface AvatarAnswer {
  avatarUrl: string;
}

/** Answers every change of a player: with the changed fields or the whole record. */
export const EditedPlayer = record({
  ...PlayerEdits.fields,
  avatarUrl: optional(PlayerFace.fields.avatarUrl),
});
export type EditedPlayer = Read<typeof EditedPlayer>;
