/*
 * Maps raw stats onto a fixed list of tiles, so the number and order of tiles don't depend on the
 * input.
 */
import { finiteOrNull } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';

export interface StatTile {
  id: string;
  label: string;
  /** Null if the service doesn't send it. */
  value: number | null;
  sub: string | null;
}

/**
 * Each id is also the key read from the stats, so renaming one empties its tile.
 */
const TILES = [
  { id: 'activeEvents', label: 'Active Events', sub: null },
  { id: 'openSignups', label: 'Open Signups', sub: null },
  { id: 'shopFollowers', label: 'Shop Followers', sub: 'People who favorited your shop' },
  { id: 'pendingApprovals', label: 'Pending Approvals', sub: null },
] as const;

export function statTiles(stats: unknown): StatTile[] {
  return TILES.map(({ id, label, sub }) => ({
    id,
    label,
    value: isRecord(stats) ? finiteOrNull(stats[id]) : null,
    sub,
  }));
}
