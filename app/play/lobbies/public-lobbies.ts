import { LobbySummary } from '#shared/api/lobbies';
import { anything, list, readOr } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';
import { plainFetch } from '../../core/api/plain-fetch';

const PUBLIC = '/api/lobbies?visibility=public';

async function fetchLobbies(path: string): Promise<LobbySummary[] | null> {
  const answer = await callService(path, anything, { via: plainFetch }).catch(() => undefined);
  // It was none, or broke off.
  return answer === undefined ? null : readOr(list(LobbySummary), answer, []);
}

/** The lobbies that everybody may join, or null when the service doesn't tell. */
export const fetchPublicLobbies = () => fetchLobbies(PUBLIC);

/** Those of them that have a free seat. */
export const fetchOpenLobbies = () => fetchLobbies(`${PUBLIC}&available=true`);
