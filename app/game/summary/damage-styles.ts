import type { LoggedDamageType } from '#shared/api/game-state';
import { ownValue } from '#shared/lib/records';

interface DamageStyle {
  color: string;
  label: string;
  /** For narrow lines. */
  shortLabel: string;
}

/** How each kind of damage is told apart wherever a match lists it. */
export const HEALTH_LOG_DAMAGE_STYLES: Readonly<Record<LoggedDamageType, DamageStyle>> = {
  normal: { color: 'var(--red)', label: 'Normal', shortLabel: 'Normal' },
  undefendable: { color: 'var(--orange)', label: 'Undefendable', shortLabel: 'Undef.' },
  // The palette has one yellow, which is the ultimate's gold.
  collateral: {
    color: 'oklch(from var(--gold) l c calc(h + 24))',
    label: 'Collateral',
    shortLabel: 'Collat.',
  },
  pure: { color: 'var(--text)', label: 'Pure', shortLabel: 'Pure' },
  ultimate: { color: 'var(--gold)', label: 'Ultimate', shortLabel: 'Ult.' },
  counter: { color: 'var(--magenta)', label: 'Counter', shortLabel: 'Counter' },
};

/** Damage of a type that this client doesn't know is called as the service calls it. */
export const damageStyle = (type: string, otherColor = 'var(--text-dim)'): DamageStyle =>
  ownValue(HEALTH_LOG_DAMAGE_STYLES, type) ?? { color: otherColor, label: type, shortLabel: type };
