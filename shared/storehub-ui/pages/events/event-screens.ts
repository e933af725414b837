import type { ScreenRecord } from '#shared/api/screens';
import { showsBlock } from '#shared/displays/draw/display-layouts';
import { DAY_MS } from '#shared/lib/dates';
import { countText } from '#shared/lib/texts';
import type { ListedEvent } from './shop-events';

/** Screens show what begins within so many days. */
const SHOWN_BEFORE_MS = 7 * DAY_MS;

/** Whether a screen shows what is on at the shop. */
export function screenShowsEvents(screen: ScreenRecord): boolean {
  return !screen.revokedAt && !screen.takeover && showsBlock(screen, 'event_list');
}

export function isOnScreensAt({ startMs, endMs }: ListedEvent, now: number): boolean {
  return startMs <= now + SHOWN_BEFORE_MS && endMs >= now;
}

export function onScreensText(screens: readonly ScreenRecord[]): string {
  const count = screens.filter(screenShowsEvents).length;
  return count === 0 ? '' : `On ${countText(count, 'screen')}`;
}
