import { listOf } from '#shared/lib/lists';
import { recordOf, recordsIn } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

/** Sent to the service when a frame is captured. It later proves that the frame wasn't changed. */
export interface CaptureReceipt {
  roomCode: string;
  /** Number of the frame in its game, starting at 0. */
  seq: number;
  sha256: string;
  /** Milliseconds since the epoch. */
  capturedAt: number;
}

/** The fields of a receipt or frame that are compared. */
export interface FrameReceipt {
  seq: number;
  sha256: string;
  playerId?: string;
}

export interface FrameMatch {
  /** Index in the list of frames. */
  index: number;
  seq: number;
  status: 'duplicate' | 'verified' | 'unverified';
}

export function receiptKey(playerId: string, seq: number, sha256: string): string {
  return `${playerId}|${seq}|${sha256.toLowerCase()}`;
}

/** Ignores who sent the receipt. `hash` must be in lower case. */
export function hasReceipt(receipts: readonly FrameReceipt[], seq: number, hash: string): boolean {
  return receipts.some((receipt) => receipt.seq === seq && receipt.sha256.toLowerCase() === hash);
}

/**
 * Determines which frames were reported during the match ("verified"). A picture that appears again counts as a
 * duplicate, even if another player has sent it.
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
