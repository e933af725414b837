import type { ScreenRecord } from '#shared/api/screens';
import { DISPLAY_LAYOUTS } from '#shared/displays/draw/display-layouts';
import { DAY_MS } from '#shared/lib/dates';
import { pluralWord } from '#shared/lib/texts';
import type { ListedEvent } from './shop-events';

/** Screens show what begins within so many days. */
const SHOWN_BEFORE_MS = 7 * DAY_MS;

const EVENT_BLOCKS: readonly string[] = ['event_list', 'pairings', 'standings'];

/** Pages that are made for events, whatever stands in their areas. */
const EVENT_TEMPLATES: readonly string[] = ['month', 'planner', 'mosaic', 'dashboard'];

/** Whether a screen shows what is on at the shop. */
export function screenShowsEvents({ revokedAt, takeover, blocks, theme, layout }: ScreenRecord): boolean {
  if (revokedAt || takeover || blocks.event_list?.enabled === false) return false;
  const row = DISPLAY_LAYOUTS.find((one) => one.theme === theme && one.layout === layout);
  const shown = Object.values(row?.areas ?? {}).map(([block]) => block);
  return EVENT_TEMPLATES.includes(row?.template ?? '') || shown.some((block) => EVENT_BLOCKS.includes(block));
}

export function isOnScreensAt({ startMs, endMs }: ListedEvent, now: number): boolean {
  return startMs <= now + SHOWN_BEFORE_MS && endMs >= now;
}

export function onScreensText(screens: readonly ScreenRecord[]): string {
  const count = screens.filter(screenShowsEvents).length;
  return count === 0 ? '' : `On ${count} ${pluralWord(count, 'screen', 'screens')}`;
}
