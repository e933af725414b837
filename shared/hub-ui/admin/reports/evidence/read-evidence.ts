import type { EvidenceContext, ReportSide } from '#shared/api/admin-reports';
import type { Bytes } from '#shared/evidence/bytes';
import type { RecipientKey } from '#shared/evidence/crypto';
import { receiptKey } from '#shared/evidence/receipts';
import type { EvidenceTimelineItem } from '#shared/evidence/report-evidence';
import { epochMsOrNull } from '#shared/lib/dates';
import { isRecord } from '#shared/lib/records';
import { evidenceTools } from './evidence-tools';

/** A frame of a player's bundle. What was rejected has no picture. */
export interface EvidenceFrame extends EvidenceTimelineItem {
  picture: Bytes | null;
  sha256: string;
}

/** Frames that were sealed for somebody else can't be opened, and may be sound. Nothing else is rejected that was left alone. */
export function isTampered({ status, reason = '' }: EvidenceFrame): boolean {
  return status === 'rejected' && !reason.includes('key_mismatch');
}

/** Opens what the player of one side handed in about a match. Whatever isn't sound stays in the list, with the reason. */
export async function readEvidenceBundle(
  bundle: Bytes,
  side: ReportSide,
  gameId: string,
  key: RecipientKey,
): Promise<EvidenceFrame[]> {
  const rejected = (seq: number, reason: string): EvidenceFrame => ({
    side,
    seq,
    capturedAt: null,
    label: '',
    status: 'rejected',
    reason,
    picture: null,
    sha256: '',
  });

  const tools = evidenceTools();
  const content = tools.parseContainer(bundle);
  if (!content.ok) return [rejected(0, `bundle ${content.error}`)];
  const { value } = content;
  if (tools.evidenceFrameRejection(value.gameId, gameId))
    return [rejected(0, 'bundle is for a different game')];

  async function readFrame(sealed: Bytes): Promise<EvidenceFrame | string> {
    const opened = await tools.openFrame(key, sealed).catch((error: unknown) => {
      const code = isRecord(error) && error.code;
      return code ? `decrypt failed (${code})` : 'decrypt failed';
    });
    if (typeof opened === 'string') return opened;
    const plain = tools.decodeFramePlaintext(opened);
    if (!plain.ok) return `invalid frame (${plain.error})`;
    const { header, jpeg } = plain.value;
    const { seq, capturedAt, label } = header;
    const rejection = tools.evidenceFrameRejection(header.gameId, gameId);
    if (rejection) return rejection;
    if (!tools.isJpeg(jpeg)) return 'not a JPEG';
    return {
      side,
      seq,
      capturedAt,
      label,
      status: 'unverified',
      picture: jpeg,
      sha256: await tools.sha256Hex(jpeg),
    };
  }

  const frames = await Promise.all(value.frames.map(readFrame));
  return frames.map((frame, index) => (typeof frame === 'string' ? rejected(index, frame) : frame));
}

/** Says of each frame whether the player it came from had announced it during the match, and when it was taken. */
export function verified(
  frames: readonly EvidenceFrame[],
  receipts: EvidenceContext['receipts'],
  players: Readonly<Record<ReportSide, string>>,
): EvidenceFrame[] {
  const sound = frames.filter(({ status }) => status !== 'rejected');
  const proofs = evidenceTools().matchFrames(
    sound.map(({ seq, sha256, side }) => ({ seq, sha256, playerId: players[side] })),
    receipts,
  );
  const statuses = new Map(sound.map((frame, index) => [frame, proofs[index]?.status]));
  const errorOf = (side: ReportSide) =>
    clockError(
      sound.filter((frame) => frame.side === side),
      receipts,
      players[side],
    );
  const behind = { reporter: errorOf('reporter'), reported: errorOf('reported') };
  return frames.map((frame) => ({
    ...frame,
    status: statuses.get(frame) ?? frame.status,
    capturedAt: frame.capturedAt === null ? null : frame.capturedAt + behind[frame.side],
  }));
}

/**
 * How far the clock of the device that stamped a player's frames is behind the service's. Each was announced as soon as
 * it was taken, or later where the line was down.
 */
function clockError(
  frames: readonly EvidenceFrame[],
  receipts: EvidenceContext['receipts'],
  playerId: string,
): number {
  const received = new Map(
    receipts.map((receipt) => [
      receiptKey(receipt.playerId, receipt.seq, receipt.sha256),
      epochMsOrNull(receipt.receivedAt),
    ]),
  );
  const errors = frames.flatMap(({ seq, sha256, capturedAt }) => {
    const at = received.get(receiptKey(playerId, seq, sha256)) ?? null;
    return at === null || capturedAt === null ? [] : at - capturedAt;
  });
  return errors.length > 0 ? Math.min(...errors) : 0;
}
