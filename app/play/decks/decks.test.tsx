/*
 * Tests the path of a deck choice from the service and `localStorage` to the control on the page.
 * The requests are answered by a fake service, keyed by method and path, and each test starts with
 * empty storage and a new session. The first tests cover errors and the parsing of stored values;
 * the last one renders the control and follows a selection through restoring, ticking and changing
 * the mode.
 */
import { act, useState } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test } from 'vitest';
import { beginSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { type DeckChoice, deckChoiceReason, readDeckChoice, saveDeckChoice } from './deck-choice';
import { DeckChoiceControl } from './deck-choice-control';
import { createDeck, fetchDeckFacetValues, listDecks } from './deck-client';

/**
 * The player id in this query must be the one for which `beforeEach` begins the session.
 */
const LIST = 'GET /api/decks?playerId=ada';
/**
 * Only the id and format vary. A null format stands for a deck that isn't tied to one.
 */
const deck = (id: string, formatId: string | null = 'standard') => ({
  id,
  gameType: 'MTG',
  name: `Deck ${id}`,
  identity: ['W'],
  formatId,
  updatedAt: '',
});

beforeEach(() => {
  localStorage.clear();
  beginSession({ token: 'ada', playerId: 'ada', remember: false });
});

// A wait of 2.2 seconds is rounded up to 3, so that a retry isn't too early. With status 500 the
// same header is ignored and the wait is null.
test.each([
  [refusal(429, { retryAfter: '2.2' }), 429, 3],
  [new Response('{}', { status: 429, headers: { 'retry-after': '10' } }), 429, 10],
  [new Response('{}', { status: 500, headers: { 'retry-after': '10' } }), 500, null],
])('the error of a refused request contains the time to wait', async (answer, status, retryAfter) => {
  fakeService({ [LIST]: answer });
  await expect(listDecks('ada')).rejects.toMatchObject({ status, retryAfter, fields: {} });
});

test('an invalid deck has errors by field, and an unknown facet is an error', async () => {
  fakeService({
    'POST /api/decks': refusal(400, { fields: { name: 'Give the deck a name', x: 3 } }),
    'GET /api/tcg/mtg/facets': [{ id: 'colors', kind: 'enum', values: [{ value: 'W' }] }],
  });
  // The empty name fits the refusal above. Its field `x` has a number instead of a text and must
  // not appear in the error's fields.
  const request = { gameType: 'MTG', name: '', identity: [], formatId: null, description: '' };
  await expect(createDeck(request)).rejects.toMatchObject({ fields: { name: 'Give the deck a name' } });
  expect(await fetchDeckFacetValues('mtg', 'colors')).toEqual(['W']);
  // The request itself succeeds here; the 404 comes from the facet missing in the answer.
  await expect(fetchDeckFacetValues('mtg', 'mood')).rejects.toMatchObject({ status: 404 });
});

test('the valid parts of a stored choice are used', () => {
  // An unknown mode makes the whole choice unusable, while a known mode with invalid deck ids
  // keeps the mode and gets an empty list.
  localStorage.setItem('qlmr.deckChoice.MTG.standard', '{"mode":"draft","deckIds":["a"]}');
  expect(readDeckChoice('MTG', 'standard')).toBeNull();
  localStorage.setItem('qlmr.deckChoice.MTG.standard', '{"mode":"random","deckIds":7}');
  expect(readDeckChoice('MTG', 'standard')).toEqual({ mode: 'random', deckIds: [] });
  expect(deckChoiceReason('random', 1)).toBe('Choose at least 2 decks for Random');
  expect(deckChoiceReason('select', 0)).toBeNull();
});

/**
 * Mirrors the state of `Chooser`, so that the test can read it from outside. It is also the
 * initial state.
 */
let choice: DeckChoice = { mode: 'select', deckIds: [] };

function Chooser() {
  const [value, setValue] = useState(choice);
  choice = value;
  return <DeckChoiceControl gameType="MTG" formatId="standard" value={value} onChange={setValue} />;
}

test("the stored decks are selected again, except those that can't be used in the format", async () => {
  // Of these four, `b` belongs to another format, while `c` has none and stays usable. The list
  // therefore shows a, c and d.
  fakeService({ [LIST]: { decks: [deck('a'), deck('b', 'modern'), deck('c', null), deck('d')] } });
  saveDeckChoice('MTG', 'standard', { mode: 'random', deckIds: ['a', 'b'] });
  const { host } = await act(async () =>
    render(
      <MemoryRouter>
        <Chooser />
      </MemoryRouter>,
    ),
  );
  expect(choice).toEqual({ mode: 'random', deckIds: ['a'] });
  expect(host.textContent).toContain('Pick 2 or more decks (1 selected)');
  expect(host.textContent).not.toContain('Deck b');

  // Index 1 is deck `c`, because `b` isn't listed. The click must also reach the storage.
  await act(async () => host.querySelectorAll<HTMLElement>('[type="checkbox"]')[1]?.click());
  expect(readDeckChoice('MTG', 'standard')?.deckIds).toEqual(['a', 'c']);
  // Changing the mode empties the selection, even though two decks were ticked.
  await act(async () => host.querySelector<HTMLElement>('[data-value="select"]')?.click());
  expect(choice).toEqual({ mode: 'select', deckIds: [] });
});
