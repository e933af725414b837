/*
 * Checks what the lookup lists keep: their order and limits, repeated entries, damaged stored
 * values, and their survival of signing out. Each test imports the modules anew through loadPage,
 * so anything found after a second call must have come from localStorage.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { TcgCard } from '#shared/api/cards';

const card = (id: string): TcgCard => ({ id, name: `Card ${id}`, set: 'S', image: '' });

/** Reloads the page: only stored values remain. */
async function loadPage() {
  // Must come before both imports, so that they create new instances instead of returning the
  // cached ones.
  vi.resetModules();
  const session = await import('../../../core/session/session');
  const { useCardLookupStore } = await import('./card-lookup-store');
  const lookups = useCardLookupStore.getState;
  // Gives undefined while the game has no entry in the store.
  const idsOf = (list: 'pins' | 'recentCards') => lookups().bySlug.mtg?.[list].map(({ id }) => id);
  return { session, lookups, idsOf };
}

beforeEach(() => localStorage.clear());

test('pinned and recently viewed cards survive a restart, newest first and up to a limit', async () => {
  const { lookups, idsOf } = await loadPage();
  // With 61 pins for 60 places, card 1 drops out and card 2 becomes the last.
  for (let n = 1; n <= 61; n++) lookups().togglePin('mtg', card(`${n}`));
  expect(idsOf('pins')).toHaveLength(60);
  expect(idsOf('pins')?.at(-1)).toBe('2');
  // A second toggle unpins the card, so 60 is the newest afterwards.
  lookups().togglePin('mtg', card('61'));
  // The ids are 1 to 24, then 0, which pushes out 1, and then 1 again, which pushes out 2. That
  // leaves 1, 0 and 24 in front.
  for (let n = 1; n <= 26; n++) lookups().addRecentCard('mtg', card(`${n % 25}`));

  const next = await loadPage();
  next.lookups().ensureLoaded('mtg');
  expect(next.idsOf('pins')?.[0]).toBe('60');
  expect(next.idsOf('recentCards')?.slice(0, 3)).toEqual(['1', '0', '24']);
  expect(new Set(next.idsOf('recentCards')).size).toBe(24);
});

test('a repeated search is remembered once, as it was typed last', async () => {
  const { lookups } = await loadPage();
  // The blank query is ignored and the second "lightning" replaces the first. Six different
  // queries remain for five places, so "a" drops out.
  for (const query of ['lightning', 'a', 'b', ' Lightning ', '  ', 'c', 'd', 'e']) {
    lookups().addRecentQuery('mtg', query);
  }
  expect(lookups().bySlug.mtg?.recentQueries).toEqual(['e', 'd', 'c', 'Lightning', 'b']);
});

// In the last row, JSON leaves out the undefined image, so card b is rejected along with "c" and
// null. Cards a and d remain.
test.each([
  ['not JSON', 0],
  ['{}', 0],
  [JSON.stringify([card('a'), { ...card('b'), image: undefined }, 'c', null, card('d')]), 2],
])('of the stored pins %s, %i are valid', async (stored, count) => {
  localStorage.setItem('qv_tcg_pins:mtg', stored);
  const { lookups, idsOf } = await loadPage();
  lookups().ensureLoaded('mtg');
  expect(idsOf('pins')).toHaveLength(count);
});

test('lookups are kept when the player signs out', async () => {
  const { session, lookups, idsOf } = await loadPage();
  session.beginSession({ token: 't', playerId: 'p', remember: true });
  lookups().togglePin('mtg', card('a'));
  session.endSession();
  expect(idsOf('pins')).toEqual(['a']);
  const next = await loadPage();
  next.lookups().ensureLoaded('mtg');
  expect(next.idsOf('pins')).toEqual(['a']);
});
