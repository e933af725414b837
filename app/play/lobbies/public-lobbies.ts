import { LobbySummary } from '#shared/api/lobbies';
import { list } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';
import { plainFetch } from '../../core/api/plain-fetch';

const PUBLIC = '/api/lobbies?visibility=public';

const fetchLobbies = (path: string): Promise<LobbySummary[] | null> =>
  callService(path, list(LobbySummary), { via: plainFetch }).catch(() => null);

/** The lobbies that everybody may join, or null when the service doesn't tell. */
export const fetchPublicLobbies = () => fetchLobbies(PUBLIC);

/** Those of them that have a free seat. */
export const fetchOpenLobbies = () => fetchLobbies(`${PUBLIC}&available=true`);
