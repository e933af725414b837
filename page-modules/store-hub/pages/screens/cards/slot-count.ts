/*
 * Words the number of a screen's time slots, keeping a list that is not there ("…") apart from an
 * empty one ("Default all day").
 */
import { screenList } from '#modules/store-hub/pages/screens/screen-list';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { countText } from '#shared/lib/texts';

export function slotCountLabel(visit: StoreVisit, screenId: string): string {
  const slots = screenList(visit).slots.get(screenId);
  if (!slots) return '…';
  return slots.length === 0 ? 'Default all day' : countText(slots.length, 'time slot');
}
