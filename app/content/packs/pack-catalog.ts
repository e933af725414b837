import { OfferedPack } from '#shared/api/packs';
import { list } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';
import { plainFetch } from '../../core/api/plain-fetch';

const CATALOG_TIMEOUT_MS = 15_000;

/** The catalog is open to everybody. */
export function fetchOfferedPacks(): Promise<OfferedPack[]> {
  const signal = AbortSignal.timeout(CATALOG_TIMEOUT_MS);
  return callService('/api/packs', list(OfferedPack), { via: plainFetch, signal });
}
