/*
 * Tests the pack store together with its real helpers; only the desktop bridge and the service are
 * faked. A test sets up a fake desktop, loads fresh modules with `loadPage` and then drives the
 * store through its public functions. The fake desktop remembers what was extracted and deleted,
 * so a later listing shows the effect of an operation. Answers that never arrive or arrive on
 * demand hold a download open while something else happens.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { OfferedPack } from '#shared/api/packs';
import { fakeService, refusal } from '../../core/testing/fake-service';

const DICE = offered('dice-throne', 'DICE_THRONE', '1.1.0');
const MAGIC = offered('mtg', 'MTG', '2.0');

function offered(id: string, gameType: OfferedPack['gameType'], version: string): OfferedPack {
  return { id, gameType, version, name: `${id} pack`, description: '', size: 4, imagesSize: 0 };
}

/**
 * `Content-Length` is set by hand because the progress depends on it: without a total,
 * `downloadArchive` reports none. A response body can be read only once, so repeated downloads
 * need a new response each.
 */
function archive(): Response {
  return new Response(new Uint8Array(4), { headers: { 'Content-Length': '4' } });
}

/** A desktop with these installed packs: id → version. */
function fakeDesktop(installed: Record<string, string> = {}, preselected: string[] = []) {
  // `extract` and `delete` change the `installed` object that the caller passed in, and
  // `listInstalled` reads it on each call.
  const packs = {
    listInstalled: vi.fn(async () =>
      Object.entries(installed).map(([id, version]) => ({ id, version, path: `/packs/${id}` })),
    ),
    readManifest: vi.fn(async (id: string) => ({ id, version: '', name: `${id} manifest` })),
    extract: vi.fn(async (id: string, _archive: Uint8Array) => {
      // This version differs from those the tests start with, so it shows that a pack was really
      // extracted again.
      installed[id] = 'new';
      return { path: '' };
    }),
    delete: vi.fn(async (id: string) => {
      delete installed[id];
    }),
    readPreselection: vi.fn(async () => preselected),
    clearPreselection: vi.fn(async () => {}),
  };
  vi.stubGlobal('desktopBridge', { packs });
  return packs;
}

/** Loads the page. */
async function loadPage() {
  // The store keeps its listing state, running operations and readers in module variables and
  // closures, so only a fresh import starts without them. `localStorage` is kept, which makes a
  // second call within one test act like a restart of the application.
  vi.resetModules();
  const { usePackStore } = await import('./pack-store');
  const { useToastStore } = await import('../../core/toasts/toast-store');
  return { store: usePackStore, packs: usePackStore.getState, toasts: () => useToastStore.getState().toasts };
}

afterEach(() => vi.useRealTimers());
// Stored settings and the stubbed bridge would otherwise leak into the next test. Silencing
// `console.error` with a spy also lets a test check what was logged.
beforeEach(() => {
  localStorage.clear();
  vi.unstubAllGlobals();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

// Covers both rules of `packOperations`: equal requests share one run, and a different one aborts
// the running one and waits for it to settle.
test("the last request for a pack wins: downloads and removals don't overlap", async () => {
  const desktop = fakeDesktop({ mtg: '1.0' });
  let isHeld = true;
  const requests = fakeService({
    'GET /api/packs': [MAGIC],
    'GET /api/packs/mtg/download': () => (isHeld ? new Promise<Response>(() => {}) : archive()),
  });
  const { packs } = await loadPage();
  const downloads = () => requests.filter(({ call }) => call.endsWith('/download')).length;

  const updates = [packs().downloadPack('mtg'), packs().downloadPack('mtg')];
  await vi.waitFor(() => expect(downloads()).toBe(1));
  expect([...packs().downloading]).toEqual([['mtg', 0]]);

  const removals = [packs().deletePack('mtg'), packs().deletePack('mtg')];
  // The flag is read when a request arrives. The first download therefore stays unanswered and can
  // end only by being aborted, while the next one gets an archive.
  isHeld = false;
  const install = packs().downloadPack('mtg');
  // Both calls share the aborted download, so both report false.
  expect(await Promise.all(updates)).toEqual([false, false]);
  await Promise.all(removals);
  expect(desktop.delete).toHaveBeenCalledOnce();
  // An aborted download is no failure to the player, so it leaves no error behind.
  expect(packs()).toMatchObject({ error: null });
  expect(await install).toBe(true);
  expect(packs().installedPacks.get('mtg')?.version).toBe('new');
  // Four requests to download or remove came before the last one, yet the service saw two
  // downloads: the aborted one and the final one.
  expect(downloads()).toBe(2);
});

test('a download continues after another player has signed in', async () => {
  fakeDesktop();
  // Replaced by the resolver of the answer once the download request arrives.
  let send = (_archive: Response) => {};
  const requests = fakeService({
    'GET /api/packs': [MAGIC],
    'GET /api/packs/mtg/download': () => new Promise<Response>((resolve) => (send = resolve)),
  });
  const { packs } = await loadPage();
  const { beginSession } = await import('../../core/session/session');
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  const install = packs().downloadPack('mtg');
  // The request must have left with the first token before the session changes. Until then `send`
  // is still the empty function, and the answer below would be lost.
  await vi.waitFor(() => expect(requests[0]?.authorization).toBe('Bearer t1'));
  beginSession({ token: 't2', playerId: 'p2', remember: false });
  send(archive());
  expect(await install).toBe(true);
});

test('the catalog shows which packs are installed, and keeps unknown fields of the service', async () => {
  const desktop = fakeDesktop();
  const unknown = { ...MAGIC, id: 'new-game', gameType: 'NEW_GAME', tags: ['new'] };
  fakeService({
    'GET /api/packs': [DICE, MAGIC, unknown],
    'GET /api/packs/mtg/download': archive(),
  });
  const { store, packs } = await loadPage();
  const progress: unknown[] = [];
  // The listener runs on every change of the store, not only on progress, so values repeat and are
  // compared as a set.
  store.subscribe(({ downloading }) => progress.push(downloading.get('mtg')));

  await packs().downloadPack('mtg');
  // 0 is set at the start. The 4 bytes received of 4 give a share of 1, which is 10 percent, and
  // undefined means that the entry was removed at the end.
  expect(new Set(progress)).toEqual(new Set([0, 10, undefined]));
  expect(packs().installedPacks.get('mtg')).toMatchObject({ version: 'new', name: 'mtg manifest' });
  // For packs that aren't installed, `installedVersion` is undefined, which `toEqual` treats like
  // a missing field.
  expect(packs().catalog).toEqual([
    { ...DICE, installed: false },
    { ...MAGIC, installed: true, installedVersion: 'new' },
    { ...unknown, installed: false },
  ]);
  expect(desktop.extract).toHaveBeenCalledWith('mtg', new Uint8Array(4));
});

// The cases fail at successive stages: the status, the connection, the body and the extraction.
test.each([
  ['a refusal', refusal(503), 'Download failed: HTTP 503'],
  [
    'a lost connection',
    () => Promise.reject(new TypeError('Failed to fetch')),
    'Network error during download',
  ],
  ['a connection lost during the download', brokenArchive, 'Network error during download'],
  ['an invalid archive', archive, 'Extraction failed'],
])('after %s the installed pack is unchanged', async (_, answer, reason) => {
  const desktop = fakeDesktop({ mtg: '1.0' });
  // Extraction would fail in every case, but only the last one gets that far, as the number of
  // calls below shows.
  desktop.extract.mockRejectedValue(new Error('Extraction failed'));
  fakeService({ 'GET /api/packs': [MAGIC], 'GET /api/packs/mtg/download': answer });
  const { packs } = await loadPage();
  // A failed download doesn't list the installed packs, so they have to be listed first for the
  // version check below.
  await packs().loadInstalled();

  expect(await packs().downloadPack('mtg')).toBe(false);
  expect(packs()).toMatchObject({ error: 'Failed to download mtg', downloading: new Map() });
  expect(packs().installedPacks.get('mtg')?.version).toBe('1.0');
  expect(desktop.extract).toHaveBeenCalledTimes(reason === 'Extraction failed' ? 1 : 0);
  expect(console.error).toHaveBeenCalledWith('[PackStore] Download failed:', new Error(reason));
});

/**
 * The response itself arrives with status 200; the error comes only when its body is read.
 */
function brokenArchive(): Response {
  const body = new ReadableStream({
    pull(controller) {
      controller.error(new TypeError('network error'));
    },
  });
  return new Response(body);
}

// Lorcana is not outdated, since 1.0 and 1.0.0 are equal when a missing part counts as 0. The
// other two are, and they are updated in the order of the catalog.
test('outdated packs are updated one by one, except those removed meanwhile', async () => {
  const installed = { 'dice-throne': '1.0.9', mtg: '1.9', lorcana: '1.0' };
  fakeDesktop(installed);
  fakeService({
    'GET /api/packs': [offered('lorcana', 'LORCANA', '1.0.0'), DICE, MAGIC],
    'GET /api/packs/dice-throne/download': async () => {
      // The removal is awaited before the archive is sent, so `mtg` is already gone from the store
      // when its turn comes.
      await packs().deletePack('mtg');
      return archive();
    },
  });
  const { packs, toasts } = await loadPage();

  expect(await packs().applyAvailableUpdates()).toEqual(['dice-throne']);
  // `mtg` is still listed here, because only a check for updates replaces this map.
  expect([...packs().updateAvailable]).toEqual([
    ['dice-throne', { current: '1.0.9', latest: '1.1.0' }],
    ['mtg', { current: '1.9', latest: '2.0' }],
  ]);
  // The version in the title comes from the catalog, not from the desktop, which reports "new".
  expect(toasts()).toMatchObject([{ tone: 'success', title: 'dice-throne pack updated to 1.1.0' }]);
});

test("removing a pack during its update doesn't show an error", async () => {
  fakeDesktop({ mtg: '1.0' });
  fakeService({ 'GET /api/packs': [MAGIC], 'GET /api/packs/mtg/download': () => new Promise(() => {}) });
  const { packs, toasts } = await loadPage();
  const updates = packs().applyAvailableUpdates();
  // The removal has to hit a running download. If it came earlier, the pack would be skipped
  // without any download.
  await vi.waitFor(() => expect(packs().downloading.has('mtg')).toBe(true));
  await packs().deletePack('mtg');
  expect(await updates).toEqual([]);
  expect(packs().isInstalled('mtg')).toBe(false);
  expect(toasts()).toEqual([]);
});

test('a failed update shows a toast, and with automatic updates off packs are only checked', async () => {
  fakeDesktop({ mtg: '1.0' });
  const requests = fakeService({ 'GET /api/packs': [MAGIC] });
  const { packs, toasts } = await loadPage();

  expect(await packs().applyAvailableUpdates()).toEqual([]);
  expect(toasts()).toMatchObject([
    { tone: 'error', title: 'Failed to update mtg pack', body: 'Failed to download mtg' },
  ]);

  packs().setAutoUpdateEnabled(false);
  // Empties the array that the fake service records into, so only later requests are counted.
  requests.length = 0;
  expect(await packs().applyAvailableUpdates()).toEqual([]);
  expect(requests.map(({ call }) => call)).toEqual(['GET /api/packs']);
  // The freshly loaded store can know the setting only from the device's storage.
  expect((await loadPage()).packs().autoUpdateEnabled).toBe(false);
});

test("a pack with an invalid version doesn't stop the check for updates", async () => {
  const installed = { 'dice-throne': '1.0' };
  const desktop = fakeDesktop(installed);
  const odd = { id: 'lorcana', version: 2 as unknown as string, path: '' };
  desktop.listInstalled.mockResolvedValueOnce([odd, { id: 'mtg', version: '1.9', path: '' }]);
  fakeService({ 'GET /api/packs': [MAGIC] });
  const { packs } = await loadPage();
  expect(await packs().checkForUpdates()).toBe(true);
});

// While `mtg` is being updated, its request handler downloads `lorcana` as a single download. That
// one is read at once, whereas `dice-throne` waits until all updates are done.
test('after all updates each changed pack is read again once, and after a download immediately', async () => {
  fakeDesktop({ 'dice-throne': '1.0', mtg: '1.0' });
  const steps: string[] = [];
  const download = (id: string) => async () => {
    steps.push(id);
    if (id === 'mtg') await packs().downloadPack('lorcana');
    return archive();
  };
  fakeService({
    'GET /api/packs': [DICE, MAGIC],
    'GET /api/packs/lorcana/download': archive(),
    'GET /api/packs/dice-throne/download': download('dice-throne'),
    'GET /api/packs/mtg/download': download('mtg'),
  });
  const { packs } = await loadPage();
  // Imported after `loadPage`, so that the readers are registered in the same module instance that
  // the store uses.
  const { readWithPack } = await import('./pack-readers');
  readWithPack('dice-throne', async () => void steps.push('read'));
  readWithPack('lorcana', async () => void steps.push('read lorcana'));
  await packs().applyAvailableUpdates();
  expect(steps).toEqual(['dice-throne', 'mtg', 'read lorcana', 'read']);
  await packs().deletePack('dice-throne');
  // The fifth step is the reader of `dice-throne`, which also runs after a removal.
  expect(steps).toHaveLength(5);
});

test('packs selected in the installer are downloaded once, as soon as the catalog is available', async () => {
  // `mtg` is already installed and `unknown` isn't in the catalog, so two downloads remain.
  const desktop = fakeDesktop({ mtg: '2.0' }, ['mtg', 'dice-throne', 'lorcana', 'unknown']);
  const { packs } = await loadPage();
  fakeService({ 'GET /api/packs': refusal(503) });
  await packs().startPreselectedDownloads();
  expect(packs().error).toBe('Failed to load pack catalog');
  // Without a catalog the selection stays with the desktop, so the next start can use it.
  expect(desktop.clearPreselection).not.toHaveBeenCalled();

  const requests = fakeService({
    'GET /api/packs': [DICE, MAGIC, offered('lorcana', 'LORCANA', '1.0')],
    'GET /api/packs/dice-throne/download': () => {
      // The selection is cleared before the first download begins, not after the last.
      expect(desktop.clearPreselection).toHaveBeenCalledOnce();
      return refusal(503);
    },
    'GET /api/packs/lorcana/download': () => new Promise(() => {}),
  });
  const downloads = () => requests.flatMap(({ call }) => /packs\/(.+)\/download/.exec(call)?.[1] ?? []);
  void packs().startPreselectedDownloads();
  void packs().startPreselectedDownloads();
  // The two overlapping calls cause one download per pack, and the refusal of the first pack
  // doesn't stop the second.
  await vi.waitFor(() => expect(downloads()).toEqual(['dice-throne', 'lorcana']));

  // The application was closed before the last download had finished.
  desktop.readPreselection.mockResolvedValue([]);
  requests.length = 0;
  void (await loadPage()).packs().startPreselectedDownloads();
  // The desktop's selection now reads as empty, so `lorcana` comes from what the first run kept.
  // The refused pack isn't tried again.
  await vi.waitFor(() => expect(downloads()).toEqual(['lorcana']));
});
