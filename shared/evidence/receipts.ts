import { listOf } from '#shared/lib/lists';
import { recordOf, recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

/** What a player's client tells the service about a frame at the moment it is taken. */
export interface CaptureReceipt {
  roomCode: string;
  /** Counts the stored frames of a game from 0. */
  seq: number;
  sha256: string;
  /** Milliseconds since the epoch. */
  capturedAt: number;
}

/** As much of a receipt, or of a frame, as tells whether they belong together. */
export interface FrameReceipt {
  seq: number;
  sha256: string;
  playerId?: string;
}

export interface FrameMatch {
  /** Where the frame stands in the list. */
  index: number;
  seq: number;
  status: 'duplicate' | 'verified' | 'unverified';
}

export function receiptKey(playerId: string, seq: number, sha256: string): string {
  return `${playerId}|${seq}|${sha256.toLowerCase()}`;
}

/** Looks for a receipt whoever sent it; `hash` comes in lower case. */
export function hasReceipt(receipts: readonly FrameReceipt[], seq: number, hash: string): boolean {
  return receipts.some((receipt) => receipt.seq === seq && receipt.sha256.toLowerCase() === hash);
}

/**
 * Tells the frames that were announced during the match from those that turned up later. A picture that was handed
 * in twice proves nothing the second time, whoever it came from.
 */
export function matchFrames(
  frames: readonly FrameReceipt[],
  receipts: readonly FrameReceipt[],
): FrameMatch[] {
  const proofs = recordsIn(receipts).filter(({ sha256 }) => textOf(sha256) !== '');
  const announced = new Set(
    proofs.map(({ playerId = '', seq, sha256 }) => receiptKey(playerId, seq, sha256)),
  );
  const seen = new Set<string>();
  return listOf(frames).map((frame, index) => {
    const { playerId, seq = -1, sha256 } = recordOf(frame);
    const hash = textOf(sha256).toLowerCase();
    const isAnnounced =
      playerId === undefined ? hasReceipt(proofs, seq, hash) : announced.has(receiptKey(playerId, seq, hash));
    const isRepeated = seen.has(hash);
    seen.add(hash);
    return { index, seq, status: isRepeated ? 'duplicate' : isAnnounced ? 'verified' : 'unverified' };
  });
}
