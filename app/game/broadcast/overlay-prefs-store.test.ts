/*
 * Checks the overlay preferences through `localStorage` as a whole: what one window writes, the
 * next one must read back. `openWindow` loads the store module anew, so state can pass from one
 * window to another in these tests only through the stored text. The first two tests change
 * settings and reopen; the last plants damaged values under the key and expects the sound parts to
 * survive. Storage is emptied before each test, since the store reads it while loading.
 */
import { beforeEach, expect, test, vi } from 'vitest';

const KEY = 'vyr_overlay_prefs';
const FULL = ['player_stats', 'scoreboard', 'turn_phase', 'character_portrait', 'timer', 'nameplates'];

/** Imports a fresh copy of the store, as a newly opened window does. */
async function openWindow() {
  // Without this, the import below would return the module already in the cache, along with its
  // state in memory, and the stored text would not be read again.
  vi.resetModules();
  const { useOverlayPrefsStore } = await import('./overlay-prefs-store');
  // Returns the getter instead of a state, so that `prefs()` sees the result of earlier actions.
  return useOverlayPrefsStore.getState;
}

beforeEach(() => localStorage.clear());

test('settings are restored in a new window', async () => {
  const prefs = await openWindow();
  expect(prefs()).toMatchObject({ activeLayout: 'full_stats', isOverlayVisible: true, customPresets: [] });
  expect([...prefs().visibleElements]).toEqual(FULL);
  // Loading alone writes nothing; the defaults stay out of storage until the first change.
  expect(localStorage.getItem(KEY)).toBeNull();

  // The preset shows nameplates, turn phase and timer. Toggling removes the timer and appends the
  // scoreboard, which gives the order expected below.
  prefs().applyPreset('clean_view');
  prefs().toggleElement('timer');
  prefs().toggleElement('scoreboard');
  prefs().setOverlayVisible(false);
  const again = await openWindow();
  expect(again()).toMatchObject({ activeLayout: 'custom', isOverlayVisible: false });
  expect([...again().visibleElements]).toEqual(['nameplates', 'turn_phase', 'scoreboard']);
  // The custom preset has no widgets of its own, so applying it empties the overlay.
  again().applyPreset('custom');
  expect(again().visibleElements.size).toBe(0);
});

test('custom presets with the same name are kept separately', async () => {
  const prefs = await openWindow();
  prefs().applyPreset('replay_view');
  prefs().saveCustomPreset('Finals');
  prefs().setElementVisible('scoreboard', false);
  prefs().saveCustomPreset('Finals');
  const [first, second] = prefs().customPresets;
  expect(first?.id).toMatch(/^[\da-f]{21}$/);
  expect(second?.id).not.toBe(first?.id);

  // The first preset was saved before the scoreboard was hidden, so loading it brings the
  // scoreboard back.
  prefs().loadCustomPreset(first?.id ?? '');
  expect([...prefs().visibleElements]).toEqual(['player_stats', 'scoreboard', 'turn_phase']);
  prefs().deleteCustomPreset(first?.id ?? '');
  prefs().applyPreset('clean_view');
  // Loading a deleted preset must do nothing. Otherwise the layout would turn to `custom` here.
  prefs().loadCustomPreset(first?.id ?? '');
  expect(prefs().activeLayout).toBe('clean_view');
  expect((await openWindow())().customPresets).toEqual([second]);
});

const preset = { id: 'p1', name: 'Finals', layout: 'custom', visibleElements: ['timer'] };

// Each row holds a title, the stored value and the fields that must survive. Fields missing from
// the last column are expected to have their defaults.
test.each([
  ['no JSON', '{', {}],
  ['no record', '[7]', {}],
  [
    'a layout of another version',
    { activeLayout: 'split_view', isOverlayVisible: false },
    { isOverlayVisible: false },
  ],
  [
    'mistyped fields',
    { visibleElements: 'timer', isOverlayVisible: 1, customPresets: [preset] },
    { customPresets: [preset] },
  ],
  [
    'broken entries',
    { visibleElements: ['timer', 'clock', 3], customPresets: [null, preset] },
    { visibleElements: ['timer'], customPresets: [preset] },
  ],
])('invalid parts of stored preferences are replaced by defaults: %s', async (_, stored, sound) => {
  // Strings go in untouched, which allows text that isn't valid JSON, such as a lone brace.
  localStorage.setItem(KEY, typeof stored === 'string' ? stored : JSON.stringify(stored));
  const { activeLayout, visibleElements, customPresets, isOverlayVisible } = (await openWindow())();
  expect({ activeLayout, visibleElements: [...visibleElements], customPresets, isOverlayVisible }).toEqual({
    activeLayout: 'full_stats',
    visibleElements: FULL,
    customPresets: [],
    isOverlayVisible: true,
    ...sound,
  });
});
