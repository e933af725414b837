/*
 * Exercises the hero content store against a fake desktop bridge whose pack can be swapped in the
 * middle of a test. loadPage stubs the bridge, resets the modules and only then imports the
 * stores, so no loaded flags or pending reads carry over from one test to the next. Later changes
 * to the returned desktop object are visible to the bridge, and the tests read the state through
 * getters after each step.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeService } from '../../core/testing/fake-service';

const THIEF = {
  id: 'shadow-thief',
  name: 'Shadow Thief',
  set: 'season-1',
  archetype: 'Slow Burn',
  difficulty: 4,
  startingHealth: 50,
  images: { portrait: true },
  lore: 'kept',
  diceFaces: [{ number: 1, symbol: 'dagger', icon_path: 'images/shadow-thief/dagger.png' }],
  abilities: [{ name: 'Stab', image_path: 'images/monk/stab.png' }],
};
/**
 * The set key isn't in HERO_SET_NAMES, and JSON.stringify drops the undefined abilities, so the
 * store receives a record without that field.
 */
const NEWCOMER = { ...THIEF, id: 'newcomer', set: 'season-3', images: {}, abilities: undefined };

/** Loads the page on a desktop with this Dice Throne pack, or without one. */
async function loadPage(pack: { version: string; files: Record<string, string> } | null) {
  const desktop = { pack };
  // The pack is looked up at each call, so a replaced one is served at once. A missing pack and a
  // missing file both give null.
  const readFile = vi.fn(async (_id: string, name: string) => desktop.pack?.files[name] ?? null);
  const packs = {
    listInstalled: async () =>
      desktop.pack ? [{ id: 'dice-throne', version: desktop.pack.version, path: '' }] : [],
    readManifest: async () => null,
    readFile,
    extract: async () => ({ path: '' }),
    delete: async () => {},
  };
  vi.stubGlobal('desktopBridge', { packs });
  // Must come before the imports below, which then evaluate new copies. The content store and the
  // pack store returned here belong together because they come from the same fresh registry.
  vi.resetModules();
  const { useHeroContentStore } = await import('./hero-content-store');
  const { usePackStore } = await import('../packs/pack-store');
  const { needsServerPortrait } = await import('../assets/pack-portraits');
  return {
    desktop,
    readFile,
    heroes: useHeroContentStore.getState,
    packs: usePackStore.getState,
    needsServerPortrait,
  };
}

beforeEach(() => {
  fakeService({
    'GET /api/packs': [],
    'GET /api/packs/dice-throne/download': () => new Response(new Uint8Array(1)),
  });
});

test('heroes are read once, missing fields get defaults, and picture paths are relative to the hero', async () => {
  const { heroes, readFile, needsServerPortrait } = await loadPage({
    version: '1',
    files: { 'characters.json': JSON.stringify([THIEF, NEWCOMER]) },
  });
  // The two simultaneous calls share one pending read, and the later call returns early because
  // the loaded flag is set.
  await Promise.all([heroes().loadRoster(), heroes().loadRoster()]);
  await heroes().loadRoster();
  expect(readFile).toHaveBeenCalledOnce();

  expect(heroes().roster).toMatchObject([
    { slug: 'shadow-thief', set: 'Season 1', difficulty: 4 },
    { slug: 'newcomer', set: 'season-3' },
  ]);
  expect(heroes().characters).toMatchObject([
    {
      diceFaces: [{ icon_path: 'dagger.png' }],
      abilities: [{ image_path: 'images/monk/stab.png' }],
      ultimate: { name: '', activation: [], effects: [] },
      companions: [],
      lore: 'kept',
    },
    { abilities: [] },
  ]);
  // Loading the roster registers the heroes with images.portrait, which here is only the thief.
  expect(['shadow-thief', 'newcomer'].map(needsServerPortrait)).toEqual([false, true]);
});

test('the content follows the pack when it is installed, updated or removed', async () => {
  const { desktop, heroes, packs } = await loadPage(null);
  await heroes().loadRoster();
  // Without a pack the flag is still set, so an empty roster counts as loaded.
  expect(heroes()).toMatchObject({ isRosterLoaded: true, roster: [] });

  const pack = (version: string, files: Record<string, object>) => ({
    version,
    files: Object.fromEntries(Object.entries(files).map(([name, json]) => [name, JSON.stringify(json)])),
  });
  // The steps build on each other: install, update, remove. A missing arkivane.json gives null, an
  // empty one gives {}.
  for (const [nextPack, heroCount, arkivane] of [
    [pack('1', { 'characters.json': [THIEF] }), 1, null],
    [pack('2', { 'characters.json': [THIEF, NEWCOMER], 'arkivane.json': {} }), 2, {}],
    [null, 0, null],
  ] as const) {
    // The desktop has to change first, because the reload that the pack store triggers reads from
    // it.
    desktop.pack = nextPack;
    await (nextPack ? packs().downloadPack('dice-throne') : packs().deletePack('dice-throne'));
    expect(heroes().roster).toHaveLength(heroCount);
    expect(heroes().arkivane).toEqual(arkivane);
  }
});

test('rules that were requested just before the pack changed are those of the new pack', async () => {
  const rules = (name: string) => ({
    version: name,
    files: { 'rules.json': JSON.stringify({ schema: 2, name, sections: [{ id: 'setup' }] }) },
  });
  const { desktop, heroes, packs } = await loadPage(rules('old'));
  // With the pack known as installed, loadRules asks for the file at once, before the pack is
  // swapped.
  await packs().loadInstalled();
  const asked = heroes().loadRules();
  desktop.pack = rules('new');
  // This replaces the map of readings but doesn't load rules itself. The pending loadRules drops
  // its old text and reads again, so the new name comes from that repetition.
  await heroes().resetAndReload();
  await asked;
  expect(heroes().rules?.name).toBe('new');
});

test('a damaged file makes loading fail, and is read again the next time', async () => {
  const pack = { version: '1', files: { 'characters.json': '[' } };
  const { heroes } = await loadPage(pack);
  // JSON.parse throws before the flag is set, and the rejected reading is removed from the map, so
  // the next call starts a new one.
  await expect(heroes().loadRoster()).rejects.toThrow(SyntaxError);
  expect(heroes().isRosterLoaded).toBe(false);
  pack.files['characters.json'] = JSON.stringify([THIEF]);
  await heroes().loadRoster();
  expect(heroes().roster).toHaveLength(1);
});
