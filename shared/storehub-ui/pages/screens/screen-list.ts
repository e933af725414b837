import { DisplayModel } from '#shared/api/display-model';
import { type ScreenChanges, ScreenRecord, ScreensAnswer, SlotsAnswer } from '#shared/api/screens';
import { partOf } from '#shared/lib/reading';
import type { HubVisit } from '#shared/storehub-ui/hub-page';
import { screenLimit } from '#shared/storehub-ui/screen-limits';
import { shopPath } from '#shared/storehub-ui/shop-path';
import { type ApiResult, broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';

const ScreenPart = partOf(ScreenRecord);

/** The TVs of the shop, as all parts of the page know them. */
export const screenList = kept((_: HubVisit) => ({
  state: 'loading' as 'loading' | 'failed' | 'ready',
  screens: [] as readonly ScreenRecord[],
  allowance: screenLimit('SCREEN_ALLOWANCE_BASE'),
  /** How many count against the allowance. */
  used: 0,
  /** How many time slots each has, as far as that is known. */
  slotCounts: new Map<string, number>(),
  /** What each shows, as far as that has come. */
  models: new Map<string, DisplayModel>(),
}));

/** The address of a screen, or of something of it: `screenPath(visit, id, 'schedules', slotId)`. */
export function screenPath(visit: HubVisit, ...parts: readonly string[]): string {
  return shopPath(visit, ['screens', ...parts.map(encodeURIComponent)].join('/'));
}

export function findScreen(visit: HubVisit, id: string | undefined): ScreenRecord | undefined {
  return screenList(visit).screens.find((screen) => screen.id === id);
}

export async function loadScreens(visit: HubVisit): Promise<void> {
  const answer = await visit.frame.ask(visit.api('GET', shopPath(visit, 'screens')), 'screens');
  if (!answer) return;
  const list = screenList(visit);
  const found = broughtBy(answer, ScreensAnswer);
  list.state = found ? 'ready' : 'failed';
  if (!found) return;
  const { screens, allowance = screenLimit('SCREEN_ALLOWANCE_BASE'), used = screens.length } = found;
  Object.assign(list, { screens, allowance, used });
  list.slotCounts.clear();
  if (!visit.params.id) loadDetails(visit);
}

/** What the list tells beyond the records themselves. */
export function loadDetails(visit: HubVisit): void {
  const { screens } = screenList(visit);
  for (const { id } of screens) {
    void loadModel(visit, id);
    void countSlots(visit, id);
  }
  // It has the names of the tournaments.
  if (screens.some(({ takeover }) => takeover)) void visit.frame.ask(knownSummary(visit));
}

/** What another page has loaded, or else what the service says now. */
async function keptOrLoaded({ cache }: HubVisit, key: string, path: string): Promise<ApiResult> {
  const known = cache.get(key);
  return known?.ok ? known : cache.load(key, path);
}

export function knownSummary(visit: HubVisit): Promise<ApiResult> {
  return keptOrLoaded(visit, 'summary', shopPath(visit, 'hub-summary'));
}

/** Shows what the page knew last, until the newest has come. */
async function loadModel(visit: HubVisit, id: string): Promise<void> {
  const { models } = screenList(visit);
  const show = (answer: ApiResult | null) => {
    const model = answer && broughtBy(answer, DisplayModel);
    if (model) models.set(id, model);
  };
  const key = `screenfeed:${id}`;
  if (!models.has(id)) show(visit.cache.get(key));
  const path = shopPath(visit, `display-preview?screenId=${encodeURIComponent(id)}`);
  show(await visit.frame.ask(visit.cache.load(key, path), key));
}

async function countSlots(visit: HubVisit, id: string): Promise<void> {
  const { slotCounts } = screenList(visit);
  if (slotCounts.has(id)) return;
  const answer = await visit.frame.ask(visit.api('GET', screenPath(visit, id, 'schedules')), `slots ${id}`);
  const found = answer && broughtBy(answer, SlotsAnswer);
  if (found) slotCounts.set(id, found.schedules.length);
}

/** To be called after whatever changes what TVs show: nobody sees the previews of before. */
export function showAnew(visit: HubVisit): void {
  // Other pages keep some of their own.
  for (const stale of ['screens', 'screenfeed:', 'preview:']) visit.cache.invalidate(stale);
  if (!visit.params.id) loadDetails(visit);
}

/** Lays over a screen of the list what is known of it now. */
export function mergeScreen(visit: HubVisit, id: string, told: Partial<ScreenRecord>): void {
  const list = screenList(visit);
  list.screens = list.screens.map((screen) => (screen.id === id ? { ...screen, ...told } : screen));
}

/** Changes a screen, and shows at once what has become of it. */
export async function changeScreen(
  visit: HubVisit,
  id: string,
  changes: Partial<ScreenChanges>,
): Promise<ApiResult> {
  const answer = await visit.api('PATCH', screenPath(visit, id), changes);
  if (answer.ok) mergeScreen(visit, id, { ...changes, ...broughtBy(answer, ScreenPart) });
  return answer;
}

export function removeScreen(visit: HubVisit, id: string): void {
  const list = screenList(visit);
  const gone = findScreen(visit, id);
  if (!gone) return;
  list.screens = list.screens.filter((screen) => screen !== gone);
  if (!gone.revokedAt) list.used -= 1;
  list.slotCounts.delete(id);
}
