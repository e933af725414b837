import type { EditedPlayer, PlayerRecord } from '#shared/api/players';
import { absoluteAssetUrl } from '../api/asset-url';

/** A player's record whose `avatarUrl` is absolute. */
export type PlayerProfile = PlayerRecord;

export function playerProfile(record: PlayerRecord): PlayerProfile {
  return { ...record, avatarUrl: absoluteAssetUrl(record.avatarUrl) };
}

/** A name and a picture can't be taken away, so an answer with none for them leaves them as they are. */
export function withEdits(profile: PlayerProfile, answer: EditedPlayer): PlayerProfile {
  const edited = { ...profile, ...answer };
  return playerProfile({
    ...edited,
    displayName: edited.displayName || profile.displayName,
    avatarUrl: edited.avatarUrl || profile.avatarUrl,
  });
}
