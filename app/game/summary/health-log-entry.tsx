import type { HealthChange, HealthChangeType } from '#shared/api/game-state';
import { ownValue } from '#shared/lib/records';
import { damageStyle } from './damage-styles';
import { healthLogAge } from './health-log-age';

interface Line {
  amount: string;
  verb: string;
  color: string;
  /** Of the damage. */
  label?: string;
  /** What stands behind the values before and after; null when there are none. */
  unit: string | null;
}

const LINES: Readonly<Record<HealthChangeType, (change: HealthChange) => Line>> = {
  damage({ amount, damageType = 'normal' }) {
    const { color, shortLabel: label } = damageStyle(damageType, 'var(--red)');
    return { amount: `−${amount} HP`, verb: '→', color, label, unit: '' };
  },
  heal: ({ amount }) => ({ amount: `+${amount} HP`, verb: 'healed', color: 'var(--green)', unit: '' }),
  cp_gain: ({ amount }) => ({
    amount: `+${amount} CP`,
    verb: 'gained CP',
    color: 'var(--yellow)',
    unit: ' CP',
  }),
  card_draw: ({ amount }) => ({
    amount: `Draw ${amount}`,
    verb: 'drew cards',
    color: 'var(--cyan)',
    unit: null,
  }),
};

const otherLine = ({ amount }: HealthChange): Line => ({
  amount: String(amount),
  verb: '→',
  color: 'var(--green)',
  unit: null,
});

export function HealthLogEntry({ entry }: { entry: HealthChange }) {
  const { changedByName, targetName, healthBefore, healthAfter, timestamp } = entry;
  const { amount, verb, color, label, unit } = (ownValue(LINES, entry.type) ?? otherLine)(entry);
  return (
    <li>
      <p className="qlmr-health-log__amount" style={{ color }}>
        <strong>{amount}</strong> {label && <span>{label}</span>}
        <time>{healthLogAge(timestamp)}</time>
      </p>
      <p>
        <span className="qlmr-health-log__causer">{changedByName}</span> {verb}{' '}
        <span className="qlmr-health-log__target">{targetName}</span>
        {unit !== null && (
          <span className="qlmr-health-log__values">
            ({healthBefore}→{healthAfter}
            {unit})
          </span>
        )}
      </p>
    </li>
  );
}
