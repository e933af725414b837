/*
 * Loads the shop's kept designs into state that is shared per visit, and finds single ones in it.
 * Lookups don't load anything, so loadPresets has to have run before they can find a design.
 */
import { type PresetRecord, PresetsAnswer } from '#shared/api/screens';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { shopPath } from '#shared/storehub-ui/shop-path';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';

/** The designs that the shop has kept. */
export const presetList = kept((_: HubVisit) => ({
  /** Null until they have come. */
  presets: null as readonly PresetRecord[] | null,
  hasFailed: false,
}));

export async function loadPresets(visit: HubVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit, 'display-presets')), 'presets');
  if (!answer) return;
  const own = presetList(visit);
  const found = broughtBy(answer, PresetsAnswer);
  own.hasFailed = !found;
  // A failed reload keeps the designs of before, so hasFailed can be true while presets is filled.
  own.presets = found?.presets ?? own.presets;
}

/**
 * Gives undefined for a null id, an unknown one, and while nothing has loaded.
 */
export function findPreset(visit: HubVisit, id: string | null): PresetRecord | undefined {
  return presetList(visit).presets?.find((preset) => preset.id === id);
}
