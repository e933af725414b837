/*
 * Requests the packs on offer through plain `fetch` and reads the answer as a list of
 * `OfferedPack`.
 */
import { OfferedPack } from '#shared/api/packs';
import { givenList } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';

/** The catalog doesn't require a sign-in. */
export function fetchOfferedPacks(): Promise<OfferedPack[]> {
  return callService('/api/packs', givenList(OfferedPack), { via: fetch });
}
