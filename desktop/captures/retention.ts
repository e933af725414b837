import { lstat } from 'node:fs/promises';
import { join } from 'node:path';
import { DAY_MS } from '#shared/lib/dates';
import { listEntries, readMeta, remove } from './game-files';

const RETENTION_DAYS = 30;
/** How much longer a game may be kept while the service waits for its frames. */
const GRACE_DAYS = 7;

export type CaptureAge = 'keep' | 'grace' | 'expired';
type TimeValue = number | string | Date;

/** Judges by the time the game began, or by its folder's when the clock was wrong then. */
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
  /** Whether games that nobody waits for go before their days of grace are over. */
  allowGraceExpiry: boolean;
}

/** Removes what has been kept long enough, and answers its names. */
export async function removeExpired(folder: string, now: number, options: PurgeOptions): Promise<string[]> {
  const removed: string[] = [];
  for (const { name } of await listEntries(folder)) {
    const path = join(folder, name);
    try {
      if (!(await isExpired(path, now, options))) continue;
      await remove(path);
      removed.push(name);
    } catch {
      // It will be tried again with the next purge; the others must not wait for it.
    }
  }
  return removed;
}

async function isExpired(path: string, now: number, { allowGraceExpiry }: PurgeOptions): Promise<boolean> {
  const entry = await lstat(path);
  if (entry.isSymbolicLink()) return true;
  if (!entry.isDirectory()) return classifyCaptureAge(null, entry.mtimeMs, now) === 'expired';
  const meta = await readMeta(path);
  // No game was captured in the future: the clock is wrong, and may be so for this one start only.
  if (meta && Math.min(meta.createdAt, entry.mtimeMs) > now + DAY_MS) return false;
  const age = classifyCaptureAge(meta, entry.mtimeMs, now);
  return age === 'expired' || (age === 'grace' && allowGraceExpiry && !meta?.pendingRequest);
}
