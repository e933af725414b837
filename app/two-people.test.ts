/*
 * Checks that two people who edit the same record at the same time don't undo each other's
 * changes. Each person gets separately loaded modules and an element of their own, while both work
 * through real requests on the same service. A table describes the editors as steps to press or
 * fill in, together with what the saved record must contain. One test runs through the table: both
 * open the editor, one saves, then the other saves from the page opened before that.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import { isRecord } from '#shared/lib/records';
import type { HostApi } from '#shared/ui/page-module/host-api';
import { visitAsAdmin } from '../service/testing/visitors';

vi.setConfig({ testTimeout: 120_000 });
// The page here knows no popovers.
HTMLElement.prototype.hidePopover ??= () => {};

const { origin, token } = await visitAsAdmin();

/**
 * Makes the requests of both people, with the same token, and those of the tests. An answer
 * without readable JSON gives `null` as its data instead of throwing.
 */
const api: HostApi = async (method, path, body) => {
  const headers = { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' };
  const request = { method, headers, body: body ? JSON.stringify(body) : undefined };
  const response = await fetch(`${origin}/api${path}`, request);
  const { ok, status } = response;
  return { ok, status, data: await response.json().catch(() => null) };
};

const PIP = '/shops/ninth-pip';
const HOUSE = '/groups/critical-misses';

/**
 * The rule takes its weekday from this date, so the start is itself a date of the series. Because
 * it repeats weekly, the next month has dates too, which is where the editor of the series looks
 * for it.
 */
const startsOn = new Date(Date.now() + DAY_MS);
await api('POST', `${PIP}/series`, {
  rule: { freq: 'weekly', interval: 1, weekday: startsOn.getDay(), time: '19:00' },
  startsOn: startsOn.toISOString(),
  template: { title: 'Chess Club', games: [] },
});

/** Somebody's own start of the modules: some of them show one page at a time. */
async function begin() {
  // Drops the loaded modules, so the imports below run again with fresh state. Both this and the
  // empty `QLMR` must come before the imports, because modules can register themselves there while
  // loading.
  vi.resetModules();
  vi.stubGlobal('QLMR', {});
  const { houseAdminRuntime } = await import('./core/page-modules/house-admin-runtime');
  const { organizerHubRuntime } = await import('./core/page-modules/hub-runtime');
  const { storeHubRuntime } = await import('./core/page-modules/store-hub-runtime');
  const { tournamentConsoleRuntime } = await import('./core/page-modules/console-runtime');
  return {
    root: document.body.appendChild(document.createElement('div')),
    storeHub: storeHubRuntime(),
    houseAdmin: houseAdminRuntime(),
    organizerHub: organizerHubRuntime(),
    tournamentConsole: tournamentConsoleRuntime(),
  };
}

type Page = (modules: Awaited<ReturnType<typeof begin>>) => { unmount(): void };

/**
 * These three helpers take the place to open and return a function that mounts it once the modules
 * of a person exist.
 */
const shop =
  (page: string, params: object = {}): Page =>
  ({ root, storeHub }) =>
    storeHub.mount(root, { api, shopId: 'ninth-pip', page, params });
const house =
  (sub: string): Page =>
  ({ root, houseAdmin }) =>
    houseAdmin.mount(root, { api, view: 'manage', houseId: 'critical-misses', initial: { sub } });
const admin =
  (view: string): Page =>
  ({ root, organizerHub }) =>
    organizerHub.mount(root, { api, surface: 'desktop', initial: { tab: 'admin', view } });
/** A button to press, or what to enter into fields by their names. */
type Step = string | Record<string, string | boolean>;

/**
 * Opens a page for one person and returns a function that carries out steps on it. The searches
 * stay inside this person's element, so the two pages can be in the document together.
 */
async function somebodyAt(page: Page) {
  const modules = await begin();
  const { root } = modules;
  const { unmount } = page(modules);
  onTestFinished(() => {
    unmount();
    root.remove();
  });

  function press(name: string): void {
    // Disabled buttons don't count, so a step waits until its button can be used.
    const buttons = [...root.querySelectorAll('button')].filter(({ disabled }) => !disabled);
    const textOf = (button: HTMLElement) =>
      button.getAttribute('aria-label') ?? button.textContent?.replace(/\s+/g, ' ').trim() ?? '';
    // An exact name wins over a partial one: "Save" doesn't press "Save Changes" if there is a
    // button named just "Save".
    const found =
      buttons.find((one) => textOf(one) === name) ?? buttons.find((one) => textOf(one).includes(name));
    if (!found) throw new Error(`There is no ${name}`);
    found.click();
  }

  function enter(name: string, value: string | boolean): void {
    // Forms in a list come after the one for new things.
    const selector = name.startsWith('#') ? name : `[name="${name}"]`;
    const field = [...root.querySelectorAll<HTMLInputElement>(selector)].at(-1);
    if (!field) throw new Error(`There is no field ${name}`);
    if (typeof value === 'boolean') {
      // Clicks just when the state differs, so repeating a step doesn't switch the field back.
      if (field.checked !== value) field.click();
      return;
    }
    field.value = value;
    // Setting the value from code fires no events, so both are sent by hand for forms that listen
    // to either.
    for (const type of ['input', 'change']) field.dispatchEvent(new Event(type, { bubbles: true }));
  }

  return async (...steps: readonly Step[]) => {
    for (const step of steps) {
      // Repeats a step until it stops throwing. A missing button or field throws before anything
      // is clicked, so this also waits for pages to load. A step with several fields starts over
      // from the first one.
      await vi.waitFor(
        () => {
          if (typeof step === 'string') press(step);
          else for (const [name, value] of Object.entries(step)) enter(name, value);
        },
        { timeout: 30_000 },
      );
    }
  };
}

/**
 * Flattens an answer into the records at all depths, so a test can look for one without knowing
 * where it is nested: `{ a: { b: 1 } }` gives the outer record and `{ b: 1 }`.
 */
function recordsIn(data: unknown): object[] {
  if (Array.isArray(data)) return data.flatMap(recordsIn);
  return isRecord(data) ? [data, ...Object.values(data).flatMap(recordsIn)] : [];
}

/**
 * Describes one editor. Both people run `open` before either of them saves, and `save` follows
 * each change; it is empty where the change alone is enough to store it.
 */
interface Editor {
  page: Page;
  open: Step[];
  /** What each of the two does, and what the record says of it. */
  first: [change: Step, saved: object];
  /**
   * The expected parts are merged, and this one wins for a key that both have. Such a key must
   * therefore hold the combined result, as `games` does for a House.
   */
  second: [change: Step, saved: object];
  save: Step[];
  record: string;
}

/**
 * The cases share one service and run in order, so a later one can meet what an earlier one saved:
 * the playlist "By the door" is renamed to "At the door", and the next case finds it by "the
 * door". For the games of a House, the first person removes MTG and the second adds LORCANA on a
 * page opened before that. The result must be DICE_THRONE and LORCANA; sending back the whole old
 * list would restore MTG.
 */
const EDITORS: Record<string, Editor> = {
  'an announcement of a shop': {
    page: shop('announcements'),
    open: ['Edit'],
    first: [{ title: 'Soup' }, { title: 'Soup' }],
    second: [{ body: 'Until nine.' }, { body: 'Until nine.' }],
    save: ['Save Changes'],
    record: `${PIP}/announcements`,
  },
  'a release': {
    page: shop('announcements', { tab: 'releases' }),
    open: ['Edit'],
    first: [{ name: 'Kettles' }, { name: 'Kettles' }],
    second: [{ date: '2031-05-06' }, { releaseDate: '2031-05-06' }],
    save: ['Save Changes'],
    record: `${PIP}/releases`,
  },
  'the blocks of a screen': {
    page: shop('screens', { id: 'main-hall', step: '2' }),
    open: ['Content & settings'],
    first: [{ store_hours: false }, { store_hours: { enabled: false } }],
    second: [{ announcement_feed: false }, { announcement_feed: { enabled: false } }],
    save: ['Publish to Screen'],
    record: `${PIP}/screens`,
  },
  'the blocks of a screen, beside its card': {
    page: shop('screens'),
    open: ['What Plays Here'],
    first: [{ event_list: false }, { event_list: { enabled: false } }],
    second: [{ new_releases: false }, { new_releases: { enabled: false } }],
    save: [],
    record: `${PIP}/screens`,
  },
  'the ads of a screen': {
    page: shop('screens'),
    open: ['Control'],
    first: [{ every: '17' }, { everyMinutes: 17 }],
    second: [{ seconds: '19' }, { secondsEach: 19 }],
    save: ['Save Rotation'],
    record: `${PIP}/screens`,
  },
  'a playlist': {
    page: shop('media', { tab: 'playlists' }),
    open: ['By the door'],
    first: [{ 'playlist-name': 'At the door' }, { name: 'At the door' }],
    second: [{ 'playlist-seconds': '9' }, { seconds: 9 }],
    save: ['Save Details'],
    record: `${PIP}/playlists`,
  },
  'an item of a playlist': {
    page: shop('media', { tab: 'playlists' }),
    open: ['the door'],
    first: [{ 'start-1': '2031-05-06' }, { startsAt: expect.stringContaining('2031-05-06') }],
    second: ['Sun', { days: 126 }],
    save: ['Save Playlist'],
    record: `${PIP}/playlists`,
  },
  'the look of an ad': {
    page: shop('media', { tab: 'rotation' }),
    open: ['Edit'],
    first: [{ 'sd-width': '7' }, { borderWidth: 7 }],
    second: ['Deep', { depth: 'deep' }],
    save: ['Save'],
    record: `${PIP}/ad-slides`,
  },
  'a series': {
    page: shop('calendar'),
    open: ['Next month', 'Chess Club', 'Edit All'],
    first: [{ seats: '12' }, { capacity: 12 }],
    second: [{ cost: '$7' }, { cost: '$7' }],
    save: ['Save for All Dates', 'Update all'],
    record: `${PIP}/series`,
  },
  'an announcement of a House': {
    page: house('announcements'),
    open: ['Edit'],
    first: [{ text: 'Bring tea.' }, { text: 'Bring tea.' }],
    second: [{ pinned: false }, { pinned: false }],
    save: ['Save'],
    record: `${HOUSE}/announcements`,
  },
  'an event of a House': {
    page: house('events'),
    open: ['Edit'],
    first: [{ name: 'Longer night' }, { name: 'Longer night' }],
    second: [{ location: 'My kitchen' }, { location: 'My kitchen' }],
    save: ['Save'],
    record: `${HOUSE}/events`,
  },
  'the games of a House': {
    page: house('settings'),
    open: ['Settings'],
    first: [{ 'game-MTG': false }, { games: ['DICE_THRONE'] }],
    second: [{ 'game-LORCANA': true }, { games: ['DICE_THRONE', 'LORCANA'] }],
    save: ['Save changes'],
    record: HOUSE,
  },
  'the profile of a shop': {
    page: shop('profile'),
    open: [{ name: 'The Ninth Pip' }],
    first: [{ phone: '555 0123' }, { phone: '555 0123' }],
    second: [{ website: 'https://pip.example' }, { website: 'https://pip.example' }],
    save: ['Save'],
    record: PIP,
  },
  'a news item': {
    page: admin('news'),
    open: ['Edit'],
    first: [{ title: 'Found' }, { title: 'Found' }],
    second: [{ body: 'It was a die.' }, { body: 'It was a die.' }],
    save: ['Save'],
    record: '/news',
  },
  'a post of the feed': {
    page: admin('feed'),
    open: ['Edit'],
    first: [{ title: 'Sit down' }, { title: 'Sit down' }],
    second: [{ body: 'Or stand.' }, { body: 'Or stand.' }],
    save: ['Save Changes'],
    record: '/admin/feed',
  },
};

test.each(Object.entries(EDITORS))('two people who change %s keep both changes', async (_, editor) => {
  const { page, open, first, second, save, record } = editor;
  // Reads the record from the service again for each poll, not from either page.
  const saved = async () => recordsIn((await api('GET', record)).data);
  const one = await somebodyAt(page);
  await one(...open);
  // Opened before the first person saves, so this page starts from the old record.
  const other = await somebodyAt(page);
  await other(...open);
  await one(first[0], ...save);
  // Waits until the first change is stored. Otherwise the second save could arrive earlier, and
  // the test wouldn't show whether an outdated page overwrites it.
  await expect.poll(saved).toContainEqual(expect.objectContaining(first[1]));
  await other(second[0], ...save);
  // Both changes must be in one and the same record, not spread over two.
  await expect.poll(saved).toContainEqual(expect.objectContaining({ ...first[1], ...second[1] }));
});
