/*
 * Keeps the shop's presets for the parts of the page that show or look them up, and loads them on
 * request.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { type PresetRecord, PresetsAnswer } from '#shared/api/screens';

/** The designs that the shop has saved as presets. */
export const presetList = kept((_: StoreVisit) => ({
  /** Null until loaded. */
  presets: null as readonly PresetRecord[] | null,
  hasFailed: false,
}));

export async function loadPresets(visit: StoreVisit): Promise<void> {
  const answer = await visit.frame.ask(
    visit.api('GET', shopPath(visit.shopId, 'display-presets')),
    'presets',
  );
  // Without an answer, both the list and the failure flag stay as they were.
  if (!answer) return;
  const own = presetList(visit);
  const found = broughtBy(answer, PresetsAnswer);
  own.hasFailed = !found;
  // An unreadable answer sets the flag but keeps presets loaded earlier.
  own.presets = found?.presets ?? own.presets;
}

export function findPreset(visit: StoreVisit, id: string | null): PresetRecord | undefined {
  return presetList(visit).presets?.find((preset) => preset.id === id);
}
