/*
 * Puts a screen's time slots into a few words, telling slots that are not known yet ("…") from an
 * empty schedule ("Default all day").
 */
import { countText } from '#shared/lib/texts';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { screenList } from '#shared/storehub-ui/pages/screens/screen-list';

export function slotCountLabel(visit: HubVisit, screenId: string): string {
  const slots = screenList(visit).slots.get(screenId);
  if (!slots) return '…';
  return slots.length === 0 ? 'Default all day' : countText(slots.length, 'time slot');
}
