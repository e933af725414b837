import './insights.css';

export interface Insight {
  label: string;
  /** Who or what stands out. */
  name: string;
  figure: string;
}

/** An insight for what stands out, if anything does. */
export function insight<T>(
  label: string,
  row: T | null,
  read: (row: T) => Omit<Insight, 'label'>,
): Insight[] {
  return row ? [{ label, ...read(row) }] : [];
}

/** What stands out among many figures. */
export function Insights({ entries }: { entries: readonly Insight[] }) {
  return (
    <dl className="qlmr-insights">
      {entries.map(({ label, name, figure }) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>
            <strong>{name}</strong> · {figure}
          </dd>
        </div>
      ))}
    </dl>
  );
}
