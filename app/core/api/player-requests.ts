import { type CollectionRequest, EditedPlayer, PlayerRecord, type ProfilePatch } from '#shared/api/players';
import { nothing } from '#shared/lib/reading';
import { callService } from './call-service';
import { jsonRequest } from './json-request';

export function playerPath(id: string): string {
  return `/api/players/${encodeURIComponent(id)}`;
}

export function getPlayer(id: string): Promise<PlayerRecord> {
  return callService(playerPath(id), PlayerRecord);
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
