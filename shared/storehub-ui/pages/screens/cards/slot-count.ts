import { countText } from '#shared/lib/texts';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { screenList } from '#shared/storehub-ui/pages/screens/screen-list';

export function slotCountLabel(visit: HubVisit, screenId: string): string {
  const count = screenList(visit).slotCounts.get(screenId);
  if (count === undefined) return '…';
  return count === 0 ? 'Default all day' : countText(count, 'time slot');
}
