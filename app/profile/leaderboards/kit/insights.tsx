import './insights.css';

export interface Insight {
  label: string;
  /** The hero, deck or the like with the most remarkable value. */
  name: string;
  figure: string;
}

/** Returns a list with one insight, or an empty one if `row` is null. */
export function insight<T>(
  label: string,
  row: T | null,
  read: (row: T) => Omit<Insight, 'label'>,
): Insight[] {
  return row ? [{ label, ...read(row) }] : [];
}

/** A short list of the most remarkable values of a view. */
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
