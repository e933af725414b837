import type { PlayerChanges } from '#shared/api/players';
import { authedFetch } from './authed-fetch';
import { jsonRequest } from './json-request';
import { SERVER_ORIGIN } from './origin';

export function playerUrl(id: string): string {
  return `${SERVER_ORIGIN}/api/players/${encodeURIComponent(id)}`;
}

export function patchPlayer(id: string, changes: PlayerChanges): Promise<Response> {
  return authedFetch(playerUrl(id), jsonRequest('PATCH', changes));
}
