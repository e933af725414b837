import { lstat } from 'node:fs/promises';
import { join } from 'node:path';
import { DAY_MS } from '#shared/lib/dates';
import { listEntries, readMeta, remove } from './game-files';

const RETENTION_DAYS = 30;
/** How many more days a game is kept, unless `allowGraceExpiry` is set and its frames haven't been requested. */
const GRACE_DAYS = 7;

export type CaptureAge = 'keep' | 'grace' | 'expired';
type TimeValue = number | string | Date;

/**
 * Uses the time at which the game began. If that is invalid or in the future, uses the time at which its folder was
 * changed.
 */
export function classifyCaptureAge(
  meta: { createdAt: TimeValue } | null,
  modifiedAt: TimeValue,
  now: number,
): CaptureAge {
  const time = [meta?.createdAt ?? 0, modifiedAt]
    .map((value) => new Date(value).getTime())
    .find((candidate) => candidate > 0 && candidate <= now + DAY_MS);
  if (time === undefined) return 'expired';
  const days = (now - time) / DAY_MS;
  if (days >= RETENTION_DAYS + GRACE_DAYS) return 'expired';
  return days >= RETENTION_DAYS ? 'grace' : 'keep';
}

export interface PurgeOptions {
  /** Whether games whose frames haven't been requested are removed as soon as the grace days begin. */
  allowGraceExpiry: boolean;
}

/** Removes expired games, and returns the names of their folders. */
export async function removeExpired(folder: string, now: number, options: PurgeOptions): Promise<string[]> {
  const removed: string[] = [];
  for (const { name } of await listEntries(folder)) {
    const path = join(folder, name);
    try {
      if (!(await isExpired(path, now, options))) continue;
      await remove(path);
      removed.push(name);
    } catch {
      // Ignored: the next purge tries again.
    }
  }
  return removed;
}

async function isExpired(path: string, now: number, { allowGraceExpiry }: PurgeOptions): Promise<boolean> {
  const entry = await lstat(path);
  if (entry.isSymbolicLink()) return true;
  if (!entry.isDirectory()) return classifyCaptureAge(null, entry.mtimeMs, now) === 'expired';
  const meta = await readMeta(path);
  // A time in the future means that the system clock is wrong now. Don't delete anything until it is corrected.
  if (meta && Math.min(meta.createdAt, entry.mtimeMs) > now + DAY_MS) return false;
  const age = classifyCaptureAge(meta, entry.mtimeMs, now);
  return age === 'expired' || (age === 'grace' && allowGraceExpiry && !meta?.pendingRequest);
}
