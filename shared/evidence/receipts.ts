/** What a player's client told the service about a frame at the moment it was taken. */
export interface FrameReceipt {
  seq: number;
  sha256: string;
}

export function receiptKey(playerId: string, seq: number, sha256: string): string {
  return `${playerId}|${seq}|${sha256.toLowerCase()}`;
}

/** Looks for a receipt whoever sent it; `hash` comes in lower case. */
export function hasReceipt(receipts: readonly FrameReceipt[], seq: number, hash: string): boolean {
  return receipts.some((receipt) => receipt.seq === seq && receipt.sha256.toLowerCase() === hash);
}
