/*
 * Renders figures as label and value pairs of a definition list: BigStats supplies the dl, BigStat
 * a dt and dd, and only values of type number get their digits grouped.
 */
import type { ReactNode } from 'react';
import { groupDigits } from '#shared/lib/numbers';
import './big-stat.css';

interface BigStatProps {
  label: string;
  value: ReactNode;
  color?: string;
}

/** A large figure with its label. */
export function BigStat({ label, value, color }: BigStatProps) {
  return (
    <div className="qlmr-big-stat">
      <dt>{label}</dt>
      <dd style={{ color }}>{typeof value === 'number' ? groupDigits(value) : value}</dd>
    </div>
  );
}

export function BigStats({ children }: { children: ReactNode }) {
  return <dl className="qlmr-big-stats">{children}</dl>;
}
