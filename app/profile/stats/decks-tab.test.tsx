/*
 * Tests the decks tab through the rendered page: what visitors see, which requests saving sends,
 * which error texts appear and how the card search behaves. Each test opens the tab with prepared
 * answers for the service, operates the controls like a player, and then compares the page's text
 * or the requests that would change data. The decks are built by one helper, so a test states just
 * the fields that matter to it.
 */
import { act } from 'react';
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { beginSession, endSession } from '../../core/session/session';
import { fill, press, submitForm } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { DecksTab } from './decks-tab';

// Vitest moves this call above the imports, so the factory has to import the fake itself. It
// replaces the socket module for the whole test file.
vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

/**
 * The id doubles as the name, so the tests can find a deck's buttons and its request path by one
 * word. `more` is spread last and can override every default.
 */
const deck = (id: string, gameType: string, more: object = {}) => ({
  id,
  gameType,
  name: id,
  identity: [],
  formatId: null,
  updatedAt: '2030-01-01T00:00:00Z',
  ...more,
});
/**
 * A deck with a base card, needed to see whether `anchorCardId` is sent on saving.
 */
const HARBOUR = deck('Smugglers', 'STAR_WARS_UNLIMITED', {
  anchorCardId: 'b1',
  anchorName: 'Harbour',
  startValue: 30,
});
const DECKS = 'GET /api/decks?playerId=p1';

const text = () => document.body.textContent;

/**
 * Renders the tab and waits for its first answers. The returned function filters the recorded
 * requests when it is called, so calling it after the last step includes everything sent up to
 * then. Loads are left out.
 */
async function open(answers: Parameters<typeof fakeService>[0], isOwnProfile = true) {
  const requests = fakeService(answers);
  render(<DecksTab playerId="p1" isOwnProfile={isOwnProfile} />);
  await act(async () => {});
  return () => requests.filter(({ call }) => !call.startsWith('GET')).map(({ call, body }) => [call, body]);
}

beforeAll(loadParts);

test("other players' decks can't be changed, and private ones aren't shown", async () => {
  await open({ [DECKS]: { decks: [deck('Songs', 'LORCANA')], counts: { LORCANA: 1 } } }, false);
  // `textContent` puts no space between elements, so the name and the format run together.
  expect(text()).toContain('SongsAny format');
  expect(document.querySelectorAll('li button')).toHaveLength(0);
  await open({ [DECKS]: { private: true } }, false);
  expect(text()).toContain('This player keeps their decks private.');
});

test('saving a deck sends all fields except an unchanged base card, and the deck moves to the top', async () => {
  // Both saves get this answer. Its later date is what should move the deck above "Old", and its
  // empty identity is what the second save starts from.
  const saved = { ...HARBOUR, name: 'Smugglers Only', updatedAt: '2031-01-01T00:00:00Z' };
  const sent = await open({
    [DECKS]: { decks: [deck('Old', 'STAR_WARS_UNLIMITED'), HARBOUR], counts: { STAR_WARS_UNLIMITED: 2 } },
    'GET /api/tcg/swu/facets': [{ id: 'colors', kind: 'enum', values: [{ value: 'Cunning' }] }],
    'PATCH /api/decks/Smugglers': saved,
  });
  expect(text()).toContain('Base: Harbour · 30 HP');
  await press('Edit Smugglers');
  await press('Cunning');
  await submitForm();
  // `querySelector` returns the first heading, so this checks the order as well as the new name.
  expect(document.querySelector('.qlmr-own-deck h3')?.textContent).toBe('Smugglers Only');
  expect(text()).toContain('Star Wars: Unlimited (2)');

  await press('Edit Smugglers Only');
  await press('Clear Base');
  await submitForm();
  const whole = { gameType: 'STAR_WARS_UNLIMITED', description: null, formatId: null };
  // `toEqual` fails on an additional defined field. The first body thus shows that an unchanged
  // base card isn't sent, and the second that a cleared one is sent as null.
  expect(sent()).toEqual([
    ['PATCH /api/decks/Smugglers', { ...whole, name: 'Smugglers', identity: ['Cunning'] }],
    ['PATCH /api/decks/Smugglers', { ...whole, name: 'Smugglers Only', identity: [], anchorCardId: null }],
  ]);
});

test('saving a deck keeps a name that was changed on another device meanwhile', async () => {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  // Registered right after the session begins, so that it also ends if an expectation fails.
  onTestFinished(endSession);
  const renamed = { ...HARBOUR, name: 'Renamed', updatedAt: '2031-01-01T00:00:00Z' };
  // Each request for the decks takes the next entry: the first shows the old name, the second the
  // one given on the other device.
  const lists = [HARBOUR, renamed];
  const sent = await open({
    [DECKS]: () => ({ decks: [lists.shift()], counts: { STAR_WARS_UNLIMITED: 1 } }),
    'GET /api/tcg/swu/facets': [{ id: 'colors', kind: 'enum', values: [{ value: 'Cunning' }] }],
    'PATCH /api/decks/Smugglers': renamed,
  });
  await press('Edit Smugglers');
  await press('Cunning');
  await submitForm();
  // The name wasn't edited in the form, so the newer one has to be sent along with the edited
  // identity.
  expect(sent()).toMatchObject([[expect.anything(), { name: 'Renamed', identity: ['Cunning'] }]]);
});

// The wait of 1.2 seconds is rounded up to 2. An error for the field `name` is shown as it is,
// while one for a field that the form doesn't have leads to the general text.
test.each([
  [429, { retryAfter: 1.2 }, "You're saving too fast. Try again in 2 seconds."],
  [409, {}, "You've reached 25 Magic: The Gathering decks"],
  [400, { fields: { name: 'Taken' } }, 'Taken'],
  [400, { fields: { colour: 'Odd' } }, 'Failed to save deck. Please try again.'],
])('the error for status %i with the body %j is shown', async (status, body, message) => {
  await open({
    [DECKS]: { decks: [], counts: {} },
    'GET /api/tcg/mtg/facets': [{ id: 'colors', kind: 'enum', values: [] }],
    'POST /api/decks': refusal(status, body),
  });
  expect(text()).toContain('No Magic: The Gathering decks yet');
  await press('+ New Deck');
  // Submitting without a name shows the form's own message; the prepared refusal comes into play
  // once the name is filled in.
  await submitForm();
  expect(text()).toContain('Give the deck a name');
  await fill('name', 'Burn');
  await submitForm();
  expect(text()).toContain(message);
});

test('the search for a leader card waits until the player stops typing, and works by keyboard', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // The search without a text uses this address, and a typed text is appended as `q`. No answers
  // are prepared for "n" and "na", because the delay should keep them from being requested.
  const cards = 'GET /api/tcg/onepiece/cards?type=Leader&pageSize=20';
  const requests = await open({
    [DECKS]: { decks: [deck('Anchor', 'ONE_PIECE_TCG')], counts: { ONE_PIECE_TCG: 1 } },
    'GET /api/tcg/onepiece/facets': [{ id: 'colors', kind: 'enum', values: [] }],
    [cards]: { cards: [] },
    [`${cards}&q=nam`]: { cards: [{ id: 'l1', name: 'Nami', cost: '5', set: 'OP1', number: '7' }] },
    'POST /api/decks': deck('New', 'ONE_PIECE_TCG'),
  });
  await press('+ New Deck');
  await fill('name', 'New');
  const field = document.querySelector<HTMLInputElement>('[role=combobox]');
  await act(async () => field?.focus());
  for (const typed of ['n', 'na', 'nam']) await fill('anchor', typed);
  // The async variant also lets promises settle between timers, so the answer has been rendered
  // when the text is checked.
  await act(() => vi.advanceTimersByTimeAsync(300));
  expect(text()).toContain('NamiOP1 7 · Life 5');

  // Stubbed so that moving through the options works without a real layout.
  Element.prototype.scrollIntoView = vi.fn();
  // The event has to bubble, because React listens at the root, and be cancelable, so that a
  // handler can prevent the default action.
  const key = (name: string) =>
    act(async () =>
      field?.dispatchEvent(new KeyboardEvent('keydown', { key: name, bubbles: true, cancelable: true })),
    );
  await key('ArrowDown');
  await key('Enter');
  expect(text()).toContain('Nami · Life 5');
  await submitForm();
  // The lists must have the same length, so this also shows that choosing the card with Enter
  // didn't submit the form a first time.
  expect(requests()).toMatchObject([['POST /api/decks', { anchorCardId: 'l1' }]]);
});
