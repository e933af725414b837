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
