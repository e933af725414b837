import { LobbySummary } from '#shared/api/lobbies';
import { list } from '#shared/lib/reading';
import { callService, isRefusal } from '../../core/api/call-service';
import { timedFetch } from '../../core/api/timed-fetch';

/** The lobbies that everybody may join, or null when the service doesn't tell. */
export function fetchPublicLobbies(): Promise<LobbySummary[] | null> {
  const path = '/api/lobbies?visibility=public';
  return callService(path, list(LobbySummary), { via: timedFetch }).catch(() => null);
}

/** Answers what keeps the player from joining the lobby, or null. */
export async function lobbyCodeProblem(code: string): Promise<string | null> {
  try {
    await callService(`/api/lobbies/${encodeURIComponent(code)}`, LobbySummary);
    return null;
  } catch (error) {
    return isRefusal(error) ? 'Lobby not found' : 'Could not connect to server';
  }
}
