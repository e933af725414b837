/*
 * Names the modes of a listing, for the choice when posting and for the cards, where an unknown
 * mode is shown as it is.
 */
import { LFG_MODES, type LfgMode } from '#shared/api/looking-for-group';
import { ownValue } from '#shared/lib/records';

const LABELS: Readonly<Record<LfgMode, string>> = { any: 'Any mode', '1v1': '1v1', '2v2': '2v2' };

export const LFG_MODE_OPTIONS = LFG_MODES.map((value) => ({ value, label: LABELS[value] }));

export function listingModeLabel(mode: string): string {
  return ownValue(LABELS, mode) ?? mode;
}
