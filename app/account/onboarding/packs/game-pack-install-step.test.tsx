/*
 * Tests selecting and installing game packs with the real pack store, but with stubs for loading
 * and downloading. A test sets the state of the store, shows the step, clicks, and then reads the
 * marks, the notices and the reported choices. The stubbed download doesn't touch installedPacks,
 * so cards stay in the list after an install and their marks can be checked.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import type { GameType } from '#shared/games/game-types';
import { usePackStore } from '../../../content/packs/pack-store';
import { render } from '../../../core/testing/render';
import { GamePackInstallStep } from './game-pack-install-step';

/**
 * Two packs belong to MTG, which shows whether a game is reported twice.
 */
const CATALOG = [
  offered('dice-throne', 'DICE_THRONE'),
  offered('mtg', 'MTG'),
  offered('mtg-tokens', 'MTG'),
  offered('lorcana', 'LORCANA'),
];

const hooks = { onSelectionChange: vi.fn(), onShopOwnerChange: vi.fn(), onPackIdsChange: vi.fn() };
const downloadPack = vi.fn();

function offered(id: string, gameType: GameType) {
  return { id, gameType, name: id, version: '1', description: '', size: 1, imagesSize: 0, installed: false };
}

/**
 * The step looks installed packs up by id, so the keys of this map are what counts.
 */
function installed(...ids: string[]) {
  return { installedPacks: new Map(ids.map((id) => [id, { id, version: '1', path: '' }])) };
}

beforeEach(() => {
  vi.resetAllMocks();
  const loaded = { loadInstalled: async () => {}, loadCatalog: async () => {}, downloadPack };
  // The store is shared by all tests. Its initial state is put back before the stubs and the
  // catalog are laid over it, so no preselection or installed pack reaches the next test.
  usePackStore.setState({ ...usePackStore.getInitialState(), ...loaded, catalog: CATALOG });
});

async function show(initial: { initialShopOwnerOnly?: boolean } = {}) {
  const { host } = render(<GamePackInstallStep {...hooks} {...initial} />);
  // Lets the stubbed loading finish. Before that, an empty catalog would still show the connecting
  // notice.
  await act(async () => {});
  const cards = () => [...host.querySelectorAll('li')];
  const textIn = (card: Element, selector: string) => card.querySelector(selector)?.textContent ?? '';
  const press = (button?: HTMLElement | null) => act(async () => button?.click());
  return {
    host,
    /** Name of the pack → the text of its marks. Packs without marks are left out. */
    marks: () =>
      Object.fromEntries(
        cards()
          .map((card) => [textIn(card, '.qlmr-pack__name'), textIn(card, '.qlmr-pack__marks')])
          .filter(([, marks]) => marks),
      ),
    toggle: (id: string) =>
      press(
        cards()
          .find((card) => textIn(card, '.qlmr-pack__name') === id)
          ?.querySelector('button'),
      ),
    // Relies on the tile for shop owners standing before the cards, which makes its button the
    // first one in the step.
    toggleShopOwner: () => press(host.querySelector('button')),
    installButton: () => host.querySelector<HTMLButtonElement>('.qlmr-packs__install > button'),
    press,
  };
}

test('packs selected in the installer are preselected, but choosing "shop owner" deselects all', async () => {
  usePackStore.setState({ preselectedIds: ['mtg-tokens', 'mtg', 'lorcana'], ...installed('lorcana') });
  const { marks, toggle, toggleShopOwner } = await show();
  expect(marks()).toEqual({ mtg: 'SELECTED', 'mtg-tokens': 'SELECTED' });
  // Two MTG packs give one MTG. The installed lorcana has no card and thus no mark, but it is
  // still among the selected packs, so its game is reported as well.
  expect(hooks.onSelectionChange).toHaveBeenLastCalledWith(['MTG', 'LORCANA']);

  await toggleShopOwner();
  expect(marks()).toEqual({});
  expect(hooks.onShopOwnerChange).toHaveBeenLastCalledWith(true);
  // The preselection is still in the store here, but it isn't applied to a player who has already
  // said that they only run a shop.
  expect((await show({ initialShopOwnerOnly: true })).marks()).toEqual({});

  await toggle('dice-throne');
  // Picking a pack takes back the answer about the shop.
  expect(hooks.onShopOwnerChange).toHaveBeenLastCalledWith(false);
  expect(hooks.onPackIdsChange).toHaveBeenLastCalledWith(['dice-throne']);
});

test('if a pack fails to install, the others are still installed and it can be tried again', async () => {
  // A failed download is one that resolves to false; nothing is thrown.
  downloadPack.mockImplementation(async (id) => id !== 'mtg');
  const { host, marks, toggle, installButton, press } = await show();
  expect(installButton()?.disabled).toBe(true);
  // The clicks are awaited one by one, because the step works out the next choice from the one
  // last rendered.
  for (const id of ['mtg', 'lorcana', 'dice-throne']) await toggle(id);
  expect(installButton()?.textContent).toBe('Install 3 Games');

  await press(installButton());
  // The order is that of the clicks, not of the catalog, where dice-throne comes first.
  expect(downloadPack.mock.calls).toEqual([['mtg'], ['lorcana'], ['dice-throne']]);
  expect(marks()).toEqual({ mtg: 'SELECTEDFailed', lorcana: 'SELECTEDDone', 'dice-throne': 'SELECTEDDone' });
  expect(host.querySelector('[role="alert"]')?.textContent).toContain('Some packs failed to install.');
  expect(host.querySelector('[role="status"]')?.textContent).toMatch(/✓ .+, .+ installed/);
  // Of the three selected packs two are done, so only mtg is left for another try.
  expect(installButton()?.textContent).toBe('Install 1 Game');
});

test.each([
  [
    'the service is unreachable',
    { catalog: [] },
    'Could not reach the server. You can install game packs later from Settings > Game Packs.',
  ],
  ['the catalog is still loading', { catalog: [], isLoading: true }, 'Connecting to server...'],
  [
    'all packs are installed',
    installed(...CATALOG.map(({ id }) => id)),
    'All game packs are already installed.',
  ],
])('when %s, the step shows a notice and no button', async (_, state, text) => {
  // This is merged into the state from beforeEach, so the last case, which only sets
  // installedPacks, still has the full catalog.
  usePackStore.setState(state);
  const { host, installButton } = await show();
  expect(host.querySelector('[role="status"]')?.textContent).toBe(text);
  expect(installButton()).toBeNull();
});

test("the link to the shop opens in the browser and doesn't select the pack", async () => {
  const openExternal = vi.fn();
  vi.stubGlobal('desktopBridge', { shell: { openExternal } });
  const { host, marks, press } = await show();
  await press(host.querySelector('a'));
  expect(openExternal).toHaveBeenCalledOnce();
  expect(marks()).toEqual({});
});
