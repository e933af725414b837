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

/** The shop's TVs, shared by all parts of the page. */
export const screenList = kept((_: StoreVisit) => ({
  state: 'loading' as 'loading' | 'failed' | 'ready',
  /** Whether the first load has finished. Before that, only the heading is shown. */
  wasLoaded: false,
  screens: [] as readonly ScreenRecord[],
  /** As last received from the service, without local changes. */
  loaded: [] as readonly ScreenRecord[],
  allowance: screenLimit('SCREEN_ALLOWANCE_BASE'),
  /** The number of screens that count against the allowance; undefined if the service doesn't say. */
  used: undefined as number | undefined,
  /** Time slots by screen id, as far as loaded. */
  slots: new Map<string, readonly SlotRecord[]>(),
  /** Ids of the screens whose time slots have been requested. */
  slotsAsked: new Set<string>(),
  /** Current content by screen id, as far as loaded. */
  models: new Map<string, DisplayModel>(),
}));

/** API path of a screen or something below it: `screenPath(visit, id, 'schedules', slotId)`. */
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

/** Loads content and time slots of all screens. */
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

/** Loads the time slots of a screen, unless that has been done. */
export async function loadSlots(visit: StoreVisit, id: string): Promise<void> {
  const { slots, slotsAsked } = screenList(visit);
  if (slots.has(id) || slotsAsked.has(id)) return;
  slotsAsked.add(id);
  const answer = await visit.frame.ask(visit.api('GET', screenPath(visit, id, 'schedules')), `slots ${id}`);
  const found = answer && broughtBy(answer, SlotsAnswer);
  if (found) slots.set(id, found.schedules);
}

/** Reloads the previews. Call it after each change of what TVs show. */
export function showAnew(visit: StoreVisit): void {
  visit.cache.invalidate('screenfeed:');
  if (!visit.params.id) loadDetails(visit);
}

/** Merges new data into a screen of the list. */
export function mergeScreen(visit: StoreVisit, id: string, told: Partial<ScreenRecord>): void {
  const list = screenList(visit);
  list.screens = updateItem(list.screens, id, told);
}

/**
 * Changes a screen and updates the list. `edit` gets the latest record from the service, with changes of other members,
 * if that can be loaded quickly.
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

/** Switches a block of a screen on or off. All other blocks keep the settings of the latest record. */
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
