import type { LoggedDamageType } from '#shared/api/game-state';
import { ownValue } from '#shared/lib/records';

interface DamageStyle {
  color: string;
  label: string;
  /** For narrow layouts. */
  shortLabel: string;
}

/** Colours and labels of the damage types, used in all lists of a match. */
export const HEALTH_LOG_DAMAGE_STYLES: Readonly<Record<LoggedDamageType, DamageStyle>> = {
  normal: { color: 'var(--red)', label: 'Normal', shortLabel: 'Normal' },
  undefendable: { color: 'var(--orange)', label: 'Undefendable', shortLabel: 'Undef.' },
  // The palette has only one yellow, which is used for ultimates.
  collateral: {
    color: 'oklch(from var(--gold) l c calc(h + 24))',
    label: 'Collateral',
    shortLabel: 'Collat.',
  },
  pure: { color: 'var(--text)', label: 'Pure', shortLabel: 'Pure' },
  ultimate: { color: 'var(--gold)', label: 'Ultimate', shortLabel: 'Ult.' },
  counter: { color: 'var(--magenta)', label: 'Counter', shortLabel: 'Counter' },
};

/** Unknown damage types are labelled with the name that the service uses. */
export const damageStyle = (type: string, otherColor = 'var(--text-dim)'): DamageStyle =>
  ownValue(HEALTH_LOG_DAMAGE_STYLES, type) ?? { color: otherColor, label: type, shortLabel: type };
