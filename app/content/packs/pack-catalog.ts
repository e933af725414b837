import type { OfferedPack } from '#shared/api/packs';
import { GAME_TYPES } from '#shared/games/game-types';
import { isOneOf, isRecord } from '#shared/lib/records';
import { isValidPackId } from '#shared/packs/pack-ids';
import { SERVER_ORIGIN } from '../../core/api/origin';

const CATALOG_TIMEOUT_MS = 15_000;

/** Packs of games that this version of the client doesn't know are of no use to it. */
function isOfferedPack(value: unknown): value is OfferedPack {
  return (
    isRecord(value) &&
    isValidPackId(value.id) &&
    typeof value.name === 'string' &&
    typeof value.version === 'string' &&
    isOneOf(GAME_TYPES, value.gameType)
  );
}

export async function fetchOfferedPacks(): Promise<OfferedPack[]> {
  const response = await fetch(`${SERVER_ORIGIN}/api/packs`, {
    signal: AbortSignal.timeout(CATALOG_TIMEOUT_MS),
  });
  const packs: unknown = await response.json();
  if (!response.ok || !Array.isArray(packs)) throw new Error(`No catalog: HTTP ${response.status}`);
  return packs.filter(isOfferedPack);
}
