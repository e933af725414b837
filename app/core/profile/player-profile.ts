import type { EditedPlayer, PlayerRecord } from '#shared/api/players';
import { absoluteAssetUrl } from '../api/asset-url';

/** A player's record with an absolute `avatarUrl`. */
export type PlayerProfile = PlayerRecord;

export function playerProfile(record: PlayerRecord): PlayerProfile {
  return { ...record, avatarUrl: absoluteAssetUrl(record.avatarUrl) };
}

/**
 * Applies the answer to an edit. A name and a picture can't be removed, so an answer without them leaves them
 * unchanged.
 */
export function withEdits(profile: PlayerProfile, answer: EditedPlayer): PlayerProfile {
  const edited = { ...profile, ...answer };
  return playerProfile({
    ...edited,
    displayName: edited.displayName || profile.displayName,
    avatarUrl: edited.avatarUrl || profile.avatarUrl,
  });
}
