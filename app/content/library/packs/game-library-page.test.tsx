/*
 * Tests the library page as a whole, from clicks to requests, stores and visible text. The service
 * is faked, and downloading and deleting are mocks, so a test that needs their effect on the pack
 * store sets that state itself. `beforeEach` signs a player in with one outdated pack and three
 * known heroes, `open` renders the page with default answers that a test can override, and `press`
 * and `tick` operate the controls.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import type { OfferedPack } from '#shared/api/packs';
import { useProfileStore } from '../../../core/profile/profile-store';
import { beginSession, endSession } from '../../../core/session/session';
import { press } from '../../../core/testing/controls';
import { fakeService, refusal } from '../../../core/testing/fake-service';
import { render } from '../../../core/testing/render';
import { useToastStore } from '../../../core/toasts/toast-store';
import { useHeroContentStore } from '../../heroes/hero-content-store';
import { usePackStore } from '../../packs/pack-store';
import { GameLibraryPage } from './game-library-page';

const MEGABYTE = 1024 ** 2;

/**
 * Each pack counts 1 MB of data and 1 MB of images, so one pack is 2 MB and the three offers
 * together are 6 MB.
 */
const offer = (id: string, gameType: OfferedPack['gameType'], name: string): OfferedPack => ({
  id,
  name,
  gameType,
  version: '1.1.0',
  description: '',
  size: MEGABYTE,
  imagesSize: MEGABYTE,
});

const OFFERS = [
  offer('dice-throne', 'DICE_THRONE', 'Dice Throne'),
  offer('mtg', 'MTG', 'Magic'),
  offer('lorcana', 'LORCANA', 'Lorcana'),
];

const COLLECTION = 'PUT /api/players/p1/collection';
const KNOWLEDGE = 'PATCH /api/players/p1/packs/dice-throne/knowledge';
const PLAYER = { id: 'p1', displayName: 'Rolf', collection: ['monk'] };

const downloadPack = vi.fn(async (_id: string) => true);
const deletePack = vi.fn(async (_id: string) => {});
/**
 * `setState` merges, so progress or errors left by one test would leak into the next without this
 * snapshot of the initial state.
 */
const initialPacks = usePackStore.getState();

beforeEach(() => {
  vi.clearAllMocks();
  localStorage.clear();
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  // This version is older than the offered 1.1.0, so the page has an update to show for this pack.
  const installed = { id: 'dice-throne', version: '1.0.0', path: '' };
  usePackStore.setState({
    ...initialPacks,
    installedPacks: new Map([['dice-throne', installed]]),
    downloadPack,
    deletePack,
  });
  // Two heroes belong to Season 1 and one to Marvel, which gives the chip `Marvel (1)` its count.
  const heroes = ['monk', 'ninja', 'thor'].map((slug) => ({
    slug,
    name: slug,
    set: slug === 'thor' ? 'Marvel' : 'Season 1',
    archetype: '',
    difficulty: 1,
    startingHealth: 50,
  }));
  useHeroContentStore.setState({ roster: heroes, isRosterLoaded: true, isArkivaneLoaded: true });
});

/**
 * `answers` is spread last so that a test can replace a default answer. `text` is a function
 * because the content changes after each step.
 */
async function open(answers: object = {}) {
  const requests = fakeService({ 'GET /api/packs': OFFERS, 'GET /api/players/p1': PLAYER, ...answers });
  const { host } = render(
    <MemoryRouter>
      <GameLibraryPage />
    </MemoryRouter>,
  );
  // The empty `act` lets the requests that were started on mount settle before the first
  // expectation.
  await act(async () => {});
  return { requests, host, text: () => host.textContent };
}

async function tick(label: string) {
  const box = document.querySelector<HTMLInputElement>(`input[aria-label="${label}"]`);
  await act(async () => box?.click());
}

test('selected packs are downloaded one after the other, even if one fails', async () => {
  const { text } = await open();
  expect(text()).toContain('1 / 3');
  expect(text()).toContain('2.0 MBDownloaded · 33% of 6.0 MB library');
  // Holds the resolver of the latest download, so the test decides when and how each one ends. It
  // is replaced as soon as the next download starts.
  let finish = (_isInstalled: boolean) => {};
  downloadPack.mockImplementation(() => new Promise((resolve) => (finish = resolve)));

  // An installed pack can't be selected, so this tick doesn't count and two packs remain selected.
  await tick('Dice Throne is already installed');
  await tick('Select Magic for download');
  await tick('Select Lorcana for download');
  expect(text()).toContain('2 selected');
  await press('Download Selected');
  // Lorcana goes first although Magic was ticked before it, so the order of ticking doesn't
  // matter. Magic has to wait until the first download has ended.
  expect(downloadPack.mock.calls).toEqual([['lorcana']]);
  await act(async () => finish(false));
  expect(text()).toContain('1 selected');
  expect(downloadPack.mock.calls).toEqual([['lorcana'], ['mtg']]);
  await act(async () => finish(true));
  expect(text()).toContain('0 selected');
  expect(text()).toContain('Download Selected');
  expect(text()).toContain('Could not download Lorcana.');
});

test('the button to update disappears after the update', async () => {
  const { text } = await open();
  expect(text()).toContain('v1.1.0 ready');
  await press('Update');
  expect(downloadPack).toHaveBeenCalledWith('dice-throne');

  // The mocked download changes nothing, so the test sets the progress and then the installed
  // version as the store would.
  act(() => usePackStore.setState({ downloading: new Map([['dice-throne', 40]]) }));
  expect(text()).toContain('Downloading 40%');
  const updated = { id: 'dice-throne', version: '1.1.0', path: '' };
  act(() =>
    usePackStore.setState({ downloading: new Map(), installedPacks: new Map([['dice-throne', updated]]) }),
  );
  expect(text()).not.toContain('ready');
});

test('a pack is removed after the player has confirmed, and an error is shown if that fails', async () => {
  const { text } = await open();
  // Only the first attempt fails; the second falls back to the mock that resolves.
  deletePack.mockRejectedValueOnce(new Error('The file is in use'));
  await press('Remove');
  expect(deletePack).not.toHaveBeenCalled();
  await press('Uninstall');
  // The dialog stays open with the error, which is why `Uninstall` can be pressed again. It closes
  // only after the second attempt.
  expect(document.body.textContent).toContain('Could not uninstall Dice Throne.');
  await press('Uninstall');
  expect(deletePack).toHaveBeenCalledTimes(2);
  expect(document.querySelector('[role="dialog"]')).toBeNull();
  expect(text()).toContain('Dice Throne');
});

test("the knowledge level is stored even if the service doesn't answer, until the player signs out", async () => {
  // No answer is set up for the knowledge request. The level must still reach local storage.
  const { requests, text } = await open();
  await press('More options for Dice Throne');
  await press('Set knowledge level');
  await press('In-Depth');
  expect(requests.find(({ call }) => call === KNOWLEDGE)?.body).toEqual({ knowledgeLevel: 'in_depth' });
  expect(localStorage.getItem('vyr_knowledgeLevels')).toBe('{"dice-throne":"in_depth"}');
  await press('More options for Dice Throne');
  await press('Hide knowledge level');
  // The picker is hidden by now, so this text comes from the pack's own display of the level.
  expect(text()).toContain('In-Depth');
  act(endSession);
  expect(localStorage.getItem('vyr_knowledgeLevels')).toBeNull();
});

test('a player selects the heroes they own, and sees if saving failed', async () => {
  const { requests, text } = await open({ [COLLECTION]: refusal(500, { error: 'Not now' }) });
  await press('My Collection (1)');
  expect(text()).toContain('1/3');
  await press('Marvel (1)');
  expect(document.querySelectorAll('.qlmr-hero-tile')).toHaveLength(1);
  // The tiles are filtered to Marvel, yet `Select All` takes in the whole roster, as the next
  // expectation shows.
  await press('Select All');
  expect(useProfileStore.getState().profile?.collection).toEqual(['monk', 'ninja', 'thor']);
  await press('Save');
  expect(requests.findLast(({ call }) => call === COLLECTION)?.body).toEqual({
    characterIds: ['monk', 'ninja', 'thor'],
  });
  expect(text()).toContain('Not now');
  // Changing the selection also removes the error of the failed attempt.
  await press('Clear All');
  expect(text()).not.toContain('Not now');
  expect(text()).toContain('0/3');
});

test('unsaved heroes can still be saved with a toast after closing the list', async () => {
  const { requests, text } = await open({ [COLLECTION]: new Response() });
  await press('My Collection (1)');
  await press('Clear All');
  expect(text()).toContain('Not saved yet');
  await press('My Collection (0)');
  // The service still returns `monk` as the collection. The toast must save the player's empty
  // selection, not this reloaded one.
  await act(() => useProfileStore.getState().loadProfile());
  const [offer] = useToastStore.getState().toasts;
  await act(async () => offer?.onClick?.());
  expect(requests.findLast(({ call }) => call === COLLECTION)?.body).toEqual({ characterIds: [] });
  expect(useToastStore.getState().toasts.at(-1)?.title).toBe('Your characters are saved');
});

test("a collection that failed to load can't be saved", async () => {
  const { text } = await open({ 'GET /api/players/p1': refusal(503) });
  await press('My Collection (0)');
  expect(text()).toContain('Could not load your collection.');
  expect(text()).not.toContain('Save');
  // Only this route answers now, so the second load has to get the collection from it.
  fakeService({ 'GET /api/auth/me': PLAYER });
  await act(() => useProfileStore.getState().loadProfile());
  expect(text()).toContain('1/3');
});

test("the heroes can't be changed while the collection is being saved", async () => {
  // Keeps the save request pending until the test answers it, so that the state in between can be
  // checked.
  let saved = (_answer: Response) => {};
  await open({ [COLLECTION]: () => new Promise((resolve) => (saved = resolve)) });
  await press('My Collection (1)');
  await press('Save');
  // `inert` is set on the container of the tiles, so the check searches the ancestors of a tile.
  const isInert = () => document.querySelector('.qlmr-hero-tile')?.closest('[inert]') !== null;
  expect(isInert()).toBe(true);
  await act(async () => saved(new Response()));
  expect(isInert()).toBe(false);
});

test("if the catalog can't be loaded, an error with a button to try again is shown", async () => {
  // With a pack installed, an empty catalog would show only the installed count instead of `0 /
  // 0`.
  usePackStore.setState({ installedPacks: new Map() });
  const { text } = await open({ 'GET /api/packs': refusal(503) });
  expect(text()).toContain('0 / 0');
  expect(text()).toContain('Downloaded · 0% of — library');
  expect(text()).toContain('Could not connect to the server to load available packs.');
  fakeService({ 'GET /api/packs': OFFERS });
  await press('Try again');
  expect(text()).toContain('Magic');
});
