import { memo } from 'react';
import type { HealthChange, HealthChangeType } from '#shared/api/game-state';
import { isSame } from '#shared/lib/merging';
import { ownValue } from '#shared/lib/records';
import { damageStyle } from './damage-styles';

interface Line {
  amount: string;
  verb: string;
  color: string;
  /** The damage type. */
  label?: string;
  /** The unit of the values before and after the change; null if there are no such values. */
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

interface HealthLogEntryProps {
  entry: HealthChange;
  age: string;
}

/**
 * Memoized with a deep comparison: each game state contains a new copy of the whole log, in which most entries are
 * unchanged.
 */
export const HealthLogEntry = memo(Entry, isSame);

function Entry({ entry, age }: HealthLogEntryProps) {
  const { changedByName, targetName, healthBefore, healthAfter } = entry;
  const { amount, verb, color, label, unit } = (ownValue(LINES, entry.type) ?? otherLine)(entry);
  return (
    <li>
      <p className="qlmr-health-log__amount" style={{ color }}>
        <strong>{amount}</strong> {label && <span>{label}</span>}
        <time>{age}</time>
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
