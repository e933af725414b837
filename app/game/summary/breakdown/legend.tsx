/*
 * Lists labels beside their colours, for charts that identify their series by colour; a label may
 * be text or an element.
 */
import type { ReactNode } from 'react';

interface LegendEntry {
  id: string;
  label: ReactNode;
  color: string;
}

export function Legend({ entries }: { entries: readonly LegendEntry[] }) {
  return (
    <ul className="qlmr-breakdown__legend">
      {entries.map(({ id, label, color }) => (
        <li key={id}>
          <i style={{ background: color }} />
          {label}
        </li>
      ))}
    </ul>
  );
}
