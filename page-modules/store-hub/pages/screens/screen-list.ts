import { broughtAtOnce } from '#modules/kit/frame/at-once';
import { sendEdit } from '#modules/kit/frame/edits';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { Problem } from '#modules/kit/frame/problem';
import { shopPath } from '#modules/kit/frame/shop-path';
import { screenLimit } from '#modules/store-hub/screen-limits';
import { loadShopScreens } from '#modules/store-hub/shop-screens';
import type { StoreVisit } from '#modules/store-hub/store-page';
import { DisplayModel } from '#shared/api/display-model';
import { ScreenRecord, ScreensAnswer, type SlotRecord, SlotsAnswer } from '#shared/api/screens';
import type { ScreenBlockKey } from '#shared/displays/screen-choices';
import { updateItem } from '#shared/lib/lists';
import { isSame } from '#shared/lib/merging';
import { partOf } from '#shared/lib/reading';
import { withBlock } from './screen-looks';

const ScreenPart = partOf(ScreenRecord);

/** The TVs of the shop, as all parts of the page know them. */
export const screenList = kept((_: StoreVisit) => ({
  state: 'loading' as 'loading' | 'failed' | 'ready',
  /** Nothing but the head of the page is shown until all of it has come. */
  wasLoaded: false,
  screens: [] as readonly ScreenRecord[],
  /** The same as they were loaded. */
  loaded: [] as readonly ScreenRecord[],
  allowance: screenLimit('SCREEN_ALLOWANCE_BASE'),
  /** How many count against the allowance, if the service says so. */
  used: undefined as number | undefined,
  /** The time slots of each, as far as they have come. */
  slots: new Map<string, readonly SlotRecord[]>(),
  /** The screens whose time slots were asked for. */
  slotsAsked: new Set<string>(),
  /** What each shows, as far as that has come. */
  models: new Map<string, DisplayModel>(),
}));

/** The address of a screen, or of something of it: `screenPath(visit, id, 'schedules', slotId)`. */
export function screenPath(visit: StoreVisit, ...parts: readonly string[]): string {
  return shopPath(visit.shopId, 'screens', ...parts);
}

export function findScreen(visit: StoreVisit, id: string | undefined): ScreenRecord | undefined {
  return screenList(visit).screens.find((screen) => screen.id === id);
}

export async function loadScreens(visit: StoreVisit): Promise<void> {
  const found = await loadShopScreens(visit);
  if (found === undefined) return;
  const list = screenList(visit);
  list.state = found ? 'ready' : 'failed';
  if (!found) return;
  const { screens, allowance = screenLimit('SCREEN_ALLOWANCE_BASE'), used } = found;
  Object.assign(list, { screens, loaded: screens, allowance, used });
  list.slots.clear();
  list.slotsAsked.clear();
  if (!visit.params.id) loadDetails(visit);
}

/** What the list tells beyond the records themselves. */
export function loadDetails(visit: StoreVisit): void {
  for (const { id } of screenList(visit).screens) {
    void loadModel(visit, id);
    void loadSlots(visit, id);
  }
}

async function loadModel(visit: StoreVisit, id: string): Promise<void> {
  const key = `screenfeed:${id}`;
  const path = `${shopPath(visit.shopId, 'display-preview')}?screenId=${encodeURIComponent(id)}`;
  const answer = visit.cache.get(key) ?? (await visit.frame.ask(visit.cache.load(key, path), key));
  const model = answer && broughtBy(answer, DisplayModel);
  if (model) screenList(visit).models.set(id, model);
}

/** Asks once for the time slots of a screen. */
export async function loadSlots(visit: StoreVisit, id: string): Promise<void> {
  const { slots, slotsAsked } = screenList(visit);
  if (slots.has(id) || slotsAsked.has(id)) return;
  slotsAsked.add(id);
  const answer = await visit.frame.ask(visit.api('GET', screenPath(visit, id, 'schedules')), `slots ${id}`);
  const found = answer && broughtBy(answer, SlotsAnswer);
  if (found) slots.set(id, found.schedules);
}

/** To be called after whatever changes what TVs show: nobody sees the previews of before. */
export function showAnew(visit: StoreVisit): void {
  visit.cache.invalidate('screenfeed:');
  if (!visit.params.id) loadDetails(visit);
}

/** Lays over a screen of the list what is known of it now. */
export function mergeScreen(visit: StoreVisit, id: string, told: Partial<ScreenRecord>): void {
  const list = screenList(visit);
  list.screens = updateItem(list.screens, id, told);
}

/**
 * Changes a screen, and shows at once what has become of it. `edit` is given the screen as others may have left it since
 * the page was opened, if that can be learned at once.
 */
export async function changeScreen<Changes extends Partial<ScreenRecord> | Problem>(
  visit: StoreVisit,
  id: string,
  edit: (newest?: ScreenRecord) => Changes,
) {
  const answer = await sendEdit<ScreenRecord | undefined, Changes>(visit, {
    path: screenPath(visit, id),
    known: undefined,
    async newest() {
      const found = await broughtAtOnce(visit.api('GET', shopPath(visit.shopId, 'screens')), ScreensAnswer);
      return found?.screens.find((screen) => screen.id === id);
    },
    body: edit,
  });
  if ('ok' in answer && answer.ok) mergeScreen(visit, id, broughtBy(answer, ScreenPart) ?? {});
  return answer;
}

/** Switches something on or off that a screen shows. The rest stays as others have left it meanwhile. */
export function switchBlock(
  visit: StoreVisit,
  { id, blocks }: ScreenRecord,
  key: ScreenBlockKey,
  enabled: boolean,
  loaded: readonly ScreenRecord[],
): Promise<ApiResult> {
  const before = loaded.find((screen) => screen.id === id)?.blocks;
  return changeScreen(visit, id, (newest) => {
    const others = newest && !isSame(newest.blocks, before) ? newest.blocks : blocks;
    return { blocks: withBlock(others, key, { enabled }) };
  });
}

export function removeScreen(visit: StoreVisit, id: string): void {
  const list = screenList(visit);
  const gone = findScreen(visit, id);
  if (!gone) return;
  list.screens = list.screens.filter((screen) => screen !== gone);
  if (list.used && !gone.revokedAt) list.used -= 1;
  list.slots.delete(id);
}
