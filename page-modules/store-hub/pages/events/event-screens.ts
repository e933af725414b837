/*
 * Works out the "On 2 screens" badge of an event's row. isOnScreensAt decides by the event's
 * times, and onScreensText counts the screens whose drawn layout contains an event block.
 */
import { layoutDrawn } from '#modules/store-hub/pages/screens/design-tables';
import type { ScreenRecord } from '#shared/api/screens';
import type { ScreenBlockKey } from '#shared/displays/screen-choices';
import { DAY_MS } from '#shared/lib/dates';
import { countText } from '#shared/lib/texts';
import type { ListedEvent } from './shop-events';

/** TVs show events that begin within this time. */
const SHOWN_BEFORE_MS = 7 * DAY_MS;

const EVENT_BLOCKS: readonly ScreenBlockKey[] = ['event_list', 'pairings', 'standings'];

/** Whether a TV shows the shop's events. */
export function screenShowsEvents({ revokedAt, takeover, blocks, theme, layout }: ScreenRecord): boolean {
  // Only an explicit false rules the screen out here; a screen without a setting for event_list
  // passes.
  if (revokedAt || takeover || blocks.event_list?.enabled === false) return false;
  return Object.values(layoutDrawn(theme, layout).areas).some(([block]) => EVENT_BLOCKS.includes(block));
}

export function isOnScreensAt({ startMs, endMs }: ListedEvent, now: number): boolean {
  // Both limits are inclusive: an event that begins in exactly 7 days counts, and so does one that
  // ends right now.
  return startMs <= now + SHOWN_BEFORE_MS && endMs >= now;
}

export function onScreensText(screens: readonly ScreenRecord[]): string {
  const count = screens.filter(screenShowsEvents).length;
  return count === 0 ? '' : `On ${countText(count, 'screen')}`;
}
