import { ownValue } from '#shared/lib/records';
import { findFormat } from './formats';

/** The field in which a lobby changes the start value of its format. */
export interface StartValueField {
  /** The lobby setting that the field writes. */
  key: 'startValue' | 'goal';
  label: string;
  min: number;
  max: number;
  default: number;
}

const EDITABLE_START_VALUES: Readonly<Record<string, Omit<StartValueField, 'default'>>> = {
  STAR_WARS_UNLIMITED: { key: 'startValue', label: 'Base HP', min: 20, max: 40 },
  ONE_PIECE_TCG: { key: 'startValue', label: 'Life', min: 1, max: 10 },
  RIFTBOUND: { key: 'goal', label: 'Victory score', min: 1, max: 30 },
};

/** Null for the games whose start value has no range of its own. */
export function startValueField(gameType: unknown, formatId: unknown): StartValueField | null {
  const format = findFormat(gameType, formatId);
  const field = ownValue(EDITABLE_START_VALUES, gameType);
  return format && field ? { ...field, default: format.lifeDefault } : null;
}
