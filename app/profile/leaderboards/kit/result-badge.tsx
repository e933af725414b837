import { ownValue } from '#shared/lib/records';

const RESULTS: Readonly<Record<string, { label: string; tone?: string }>> = {
  WIN: { label: 'Win', tone: 'qlmr-badge--green' },
  LOSS: { label: 'Loss', tone: 'qlmr-badge--red' },
  DRAW: { label: 'Draw' },
  ABANDONED: { label: 'Abandoned' },
};

/** The result of a match from the point of view of the hero or player in question. */
export function ResultBadge({ result }: { result: string }) {
  const { label, tone = '' } = ownValue(RESULTS, result) ?? { label: '—' };
  return <span className={`qlmr-badge ${tone}`}>{label}</span>;
}
