import type { EvidenceContext, ReportSide } from '#shared/api/admin-reports';
import type { Bytes } from '#shared/evidence/bytes';
import type { RecipientKey } from '#shared/evidence/crypto';
import type { EvidenceTimelineItem } from '#shared/evidence/report-evidence';
import { jpegSize } from '#shared/lib/pictures';
import { isRecord } from '#shared/lib/records';
import { evidenceTools } from './evidence-tools';

/**
 * Clients scale frames down to a width of 1,280. A picture takes 4 bytes of memory for each pixel that its header claims,
 * however small the file is, and there are up to 240 of them.
 */
const FRAME_PIXELS_MAX = 4e6;

/** 0 when the picture doesn't say: then it can't be drawn either. */
function pixelsOf({ buffer, byteOffset, byteLength }: Bytes): number {
  try {
    const [width, height] = jpegSize(new DataView(buffer, byteOffset, byteLength));
    return width * height;
  } catch {
    return 0;
  }
}

/** A frame from a player's bundle. Rejected frames have no picture. */
export interface EvidenceFrame extends EvidenceTimelineItem {
  picture: Bytes | null;
  sha256: string;
}

/** Decrypts the uploaded bundle of one player. Invalid frames are kept in the list, with the reason. */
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
  if (tools.evidenceFrameRejection(gameId, value.gameId))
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
    const rejection = tools.evidenceFrameRejection(value.gameId, header.gameId);
    if (rejection) return rejection;
    if (!tools.isJpeg(jpeg)) return 'not a JPEG';
    if (pixelsOf(jpeg) > FRAME_PIXELS_MAX) return 'too many pixels';
    const sha256 = await tools.sha256Hex(jpeg).catch(() => '');
    if (!sha256) return 'hash failed';
    return { side, seq, capturedAt, label, status: 'unverified', picture: jpeg, sha256 };
  }

  const frames: EvidenceFrame[] = [];
  // Decrypt one frame at a time: hundreds at once would freeze the page.
  for (const sealed of value.frames) {
    const frame = await readFrame(sealed);
    frames.push(typeof frame === 'string' ? rejected(frames.length, frame) : frame);
  }
  return frames;
}

/** Sets the status of each frame: whether its hash matches what the player's client reported during the match. */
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
  return frames.map((frame) => ({ ...frame, status: statuses.get(frame) ?? frame.status }));
}
