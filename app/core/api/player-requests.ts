import { atOnce } from '#modules/kit/frame/at-once';
import { type CollectionRequest, EditedPlayer, PlayerRecord, type ProfilePatch } from '#shared/api/players';
import { nothing } from '#shared/lib/reading';
import { callService } from './call-service';
import { jsonRequest } from './json-request';

export function playerPath(id: string): string {
  return `/api/players/${encodeURIComponent(id)}`;
}

export async function getPlayer(id: string, signal?: AbortSignal): Promise<PlayerRecord> {
  const record = await callService(playerPath(id), PlayerRecord, { signal });
  return { ...record, id };
}

/** The current record, for merging an edit into it. Null if it doesn't come within a second. */
export async function newestPlayer(id: string): Promise<PlayerRecord | null> {
  const record = await atOnce(getPlayer(id));
  // An empty answer is valid and read as defaults. Merging with those would erase the profile.
  return record?.displayName ? record : null;
}

export function patchPlayer(id: string, changes: ProfilePatch): Promise<EditedPlayer> {
  return callService(playerPath(id), EditedPlayer, {
    ...jsonRequest('PATCH', changes),
    failure: (status) => `Save failed (${status})`,
  });
}

export async function putCollection(id: string, characterIds: string[]): Promise<void> {
  await callService(`${playerPath(id)}/collection`, nothing, {
    ...jsonRequest<CollectionRequest>('PUT', { characterIds }),
    failure: 'Failed to update collection',
  });
}
