import { nowOn, type StoreVisit } from '#modules/store-hub/store-page';
import type { ScreenRecord } from '#shared/api/screens';
import { resolveScreenView, type ScreenView } from '#shared/displays/screen-view';
import { loadPresets, presetList } from './presets/preset-list';
import { loadSlots, screenList } from './screen-list';

/** The design that a TV shows now: its own, or that of the current time slot if the slots are loaded. */
export function designNow(visit: StoreVisit, screen: ScreenRecord): ScreenView {
  return resolveScreenView({
    screen,
    schedules: screenList(visit).slots.get(screen.id),
    presets: presetList(visit).presets,
    now: nowOn(visit),
    timezone: visit.shop.timezone,
  });
}

/** Loads the time slots and presets that `designNow` needs, unless they are loaded. */
export async function loadDesignsNow(visit: StoreVisit, screens: readonly ScreenRecord[]): Promise<void> {
  await Promise.all(screens.map(({ id }) => loadSlots(visit, id)));
  const slots = [...screenList(visit).slots.values()].flat();
  if (!presetList(visit).presets && slots.some(({ presetId }) => presetId)) await loadPresets(visit);
}
