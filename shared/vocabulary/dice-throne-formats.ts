import { ownValue } from '#shared/lib/records';
import { DraftMode } from '#shared/match/draft-modes';

export const DT_FORMAT_BRING3BAN1 = 'bring3ban1';
export const DT_FORMAT_SELECT_HERO = 'select-hero';

const DRAFT_MODES: Readonly<Record<string, DraftMode>> = {
  [DT_FORMAT_BRING3BAN1]: DraftMode.DRAFT,
  [DT_FORMAT_SELECT_HERO]: DraftMode.PICK,
};

/** How players come by their heroes in a Dice Throne format. */
export function dtFormatToDraftMode(formatId: unknown): DraftMode | null {
  return ownValue(DRAFT_MODES, formatId) ?? null;
}
