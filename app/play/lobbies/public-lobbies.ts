import { LobbySummary } from '#shared/api/lobbies';
import { anything, list, readOr } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';

const PUBLIC = '/api/lobbies?visibility=public';

async function fetchLobbies(path: string): Promise<LobbySummary[] | null> {
  const answer = await callService(path, anything, { via: fetch }).catch(() => undefined);
  // There was no answer, or it was incomplete.
  return answer === undefined ? null : readOr(list(LobbySummary), answer, []);
}

/** All public lobbies, or null if the request fails. */
export const fetchPublicLobbies = () => fetchLobbies(PUBLIC);

/** The public lobbies with a free seat. */
export const fetchOpenLobbies = () => fetchLobbies(`${PUBLIC}&available=true`);
