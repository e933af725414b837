import type { EditableField, PlayerRecord } from '#shared/api/players';
import { numberOr } from '#shared/lib/numbers';
import type { UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { DEFAULT_COSMETICS, type PlayerCosmetics } from '#shared/profile/cosmetics';
import { absoluteAssetUrl } from '../api/asset-url';
import { numberMap, textList, textMap, textOrNull } from '../api/fields';

/** A player's record with nothing left out: `avatarUrl` is absolute and both cosmetics are there. */
export interface PlayerProfile extends PlayerRecord {
  cosmetics: PlayerCosmetics;
}

const START_RATING = 1200;

/** Keeps whatever else the record holds. */
export function playerProfile(record: UnknownRecord & { id: string }): PlayerProfile {
  return {
    ...record,
    displayName: textOf(record.displayName),
    avatarUrl: absoluteAssetUrl(textOrNull(record.avatarUrl)),
    bio: textOrNull(record.bio),
    eloRating: numberOr(record.eloRating, START_RATING),
    skillRatings: numberMap(record.skillRatings),
    cosmetics: { ...DEFAULT_COSMETICS, ...textMap(record.cosmetics) },
    collection: textList(record.collection),
    collectionDates: textMap(record.collectionDates),
    createdAt: textOf(record.createdAt),
    tagline: textOrNull(record.tagline),
    location: textOrNull(record.location),
    links: textMap(record.links),
    tags: textList(record.tags),
    bannerKey: textOrNull(record.bannerKey),
    shareDecksCollection: record.shareDecksCollection === true,
  };
}

/** Whether an answer to an edit can empty the field; the others keep their value when it has none for them. */
const CAN_BE_EMPTIED: Readonly<Record<EditableField | 'avatarUrl', boolean>> = {
  displayName: false,
  avatarUrl: false,
  cosmetics: false,
  bio: true,
  tagline: true,
  location: true,
  links: true,
  tags: true,
  bannerKey: true,
  shareDecksCollection: true,
};

export function withEdits(profile: PlayerProfile, answer: UnknownRecord): PlayerProfile {
  const edits = Object.entries(CAN_BE_EMPTIED)
    .filter(([field, canBeEmptied]) => (canBeEmptied ? field in answer : answer[field]))
    .map(([field]) => [field, answer[field]]);
  return playerProfile({ ...profile, ...Object.fromEntries(edits) });
}
