import { lstat, readFile } from 'node:fs/promises';
import type { CaptureBundle } from '#shared/bridge/protocol';
import { encodeBundle, FRAME_LENGTH_BYTES } from '#shared/evidence/bundle';
import type { Bytes } from '#shared/evidence/bytes';
import { parseFrameEnvelope } from '#shared/evidence/frame-envelope';
import { BUNDLE_MAX_FRAMES, FRAME_MAX_BYTES } from '#shared/evidence/limits';
import { type FrameFile, listFrameFiles } from './game-files';

/** Upper limit for the size of a bundle's header. */
const HEADER_ESTIMATE_BYTES = 64;

/** Bundles the first frame, which shows the start of the game, and as many of the newest ones as fit. */
export async function bundleFrames(
  gameId: string,
  gameFolder: string,
  maxBytes: number,
): Promise<CaptureBundle> {
  const files = firstAndNewest(await listFrameFiles(gameFolder), BUNDLE_MAX_FRAMES);
  const stored = await Promise.all(files.map(readFrame));
  const frames = stored.filter((frame) => frame !== null);

  while (estimatedSize(frames) > maxBytes && frames.length > 2) frames.splice(1, 1);
  if (frames.length === 0) return { frameCount: 0, bytes: null };
  return { frameCount: frames.length, bytes: encodeBundle(gameId, frames) };
}

function estimatedSize(frames: readonly Bytes[]): number {
  return frames.reduce((size, frame) => size + FRAME_LENGTH_BYTES + frame.length, HEADER_ESTIMATE_BYTES);
}

function firstAndNewest<T>(items: readonly T[], count: number): readonly T[] {
  return items.length <= count ? items : [...items.slice(0, 1), ...items.slice(1 - count)];
}

/** Returns null if the file can't be read or isn't a valid frame. */
async function readFrame({ path }: FrameFile): Promise<Bytes | null> {
  try {
    const file = await lstat(path);
    if (!file.isFile() || file.size > FRAME_MAX_BYTES) return null;
    const frame = await readFile(path);
    return parseFrameEnvelope(frame).ok ? frame : null;
  } catch {
    return null;
  }
}
