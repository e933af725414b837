/*
 * Provides the content for design previews: the shop's own sample once loaded, otherwise that of a
 * screen already in the list.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { screenList } from '#modules/store-hub/pages/screens/screen-list';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { DisplayModel } from '#shared/api/display-model';

const sample = kept((_: StoreVisit) => ({ isAsked: false, model: null as DisplayModel | null }));

/** Loads the content of a new screen, for previews of designs. */
export async function loadSample(visit: StoreVisit): Promise<void> {
  const own = sample(visit);
  if (own.isAsked) return;
  // Set before the request, so that a second call during the wait sends nothing.
  own.isAsked = true;
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit.shopId, 'display-preview')));
  if (answer) own.model = broughtBy(answer, DisplayModel);
}

export function sampleModel(visit: StoreVisit): DisplayModel | null {
  // The model loaded first, or null while the map is empty.
  const [shown = null] = screenList(visit).models.values();
  return sample(visit).model ?? shown;
}
