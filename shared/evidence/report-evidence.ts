import { DAY_MS, epochMsOrNull } from '#shared/lib/dates';
import { finiteOrNull } from '#shared/lib/numbers';
import { hasOwnKey, recordOf, recordsIn } from '#shared/lib/records';
import { countText, pluralWord } from '#shared/lib/texts';
import { EVIDENCE_PARTY_LABELS } from './evidence-badges';

/** Labels for the evidence of a report in the admin console. */

type Side = keyof typeof EVIDENCE_PARTY_LABELS;

/** A request for evidence to one of the players. */
interface RequestState {
  side: string;
  status: string;
  frameCount: number | null;
}

export interface EvidenceRequestChip {
  side: Side;
  label: string;
  tone: 'warn' | 'ok' | 'closed';
}

const REQUEST_TONES = {
  requested: 'warn',
  uploaded: 'ok',
  unavailable: 'closed',
  expired: 'closed',
} as const;

/** Null for an unknown side or status. */
export function evidenceRequestChip(request: RequestState | null | undefined): EvidenceRequestChip | null {
  const { side, status, frameCount } = recordOf(request);
  if (!hasOwnKey(EVIDENCE_PARTY_LABELS, side) || !hasOwnKey(REQUEST_TONES, status)) return null;
  const count = Math.max(0, finiteOrNull(frameCount) ?? 0);
  const frames = status === 'uploaded' ? ` (${countText(count, 'frame')})` : '';
  return { side, label: `${EVIDENCE_PARTY_LABELS[side]}: ${status}${frames}`, tone: REQUEST_TONES[status] };
}

interface PurgedReport {
  status: string;
  evidenceRequests: readonly unknown[];
  evidencePurgesAt: string | null;
}

/** When the evidence will be deleted, or "" if none was requested. */
export function evidencePurgeText(report: PurgedReport | null | undefined, now: number): string {
  const { status, evidenceRequests, evidencePurgesAt } = recordOf(report);
  if (!Array.isArray(evidenceRequests) || evidenceRequests.length === 0) return '';
  const purgesAt = typeof evidencePurgesAt === 'string' ? epochMsOrNull(evidencePurgesAt) : null;
  if (status === 'RESOLVED' || status === 'DISMISSED' || purgesAt === null) return 'Evidence purged';
  const days = Math.ceil((purgesAt - now) / DAY_MS);
  return days <= 0
    ? 'Evidence purges today'
    : `Evidence purges in ${days} ${pluralWord(days, 'day', 'days')}`;
}

/** An entry in the evidence viewer: a frame, or an error in its place. */
export interface EvidenceTimelineItem {
  side: Side;
  seq: number;
  /** Milliseconds since the epoch. Null for rejected frames. */
  capturedAt: number | null;
  label: string;
  status: 'verified' | 'duplicate' | 'unverified' | 'rejected';
  /** Why the frame was rejected. */
  reason?: string;
}

/** The frames of each player by capture time, rejected ones last. */
export function evidenceTimeline<Item extends EvidenceTimelineItem>(
  items: readonly Item[] | null | undefined,
): Record<Side, Item[]> {
  const timeOf = ({ status, capturedAt }: Item) => (status === 'rejected' ? null : finiteOrNull(capturedAt));
  const sorted = recordsIn(items).toSorted((a, b) => {
    const [first, second] = [timeOf(a), timeOf(b)];
    if (first === null || second === null) return Number(first === null) - Number(second === null);
    return first - second || a.seq - b.seq;
  });
  return {
    reporter: sorted.filter(({ side }) => side === 'reporter'),
    reported: sorted.filter(({ side }) => side === 'reported'),
  };
}
