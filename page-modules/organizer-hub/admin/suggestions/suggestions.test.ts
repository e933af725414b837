/*
 * Runs the suggestions section on a mounted console with faked answers, from a blank search
 * through a real one to a dismissal. The order matters, since each step works on the page that the
 * previous one left.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SEARCH = 'POST /admin/places/suggest';
const DISMISS = 'POST /admin/places/dismiss';

test('missing shops can be submitted with a prefilled form, or dismissed', async () => {
  const handedOver: unknown[] = [];
  const page = await mountedConsole(
    {
      [SEARCH]: {
        suggestions: [
          { placeId: 'a', name: 'The Tin Meeple', formattedAddress: '12 Corner Street', city: 'Moor' },
          { placeId: 'b', name: 'Sleeve Street' },
        ],
        remainingToday: 0,
      },
      [DISMISS]: 500,
    },
    'suggestions',
    { links: { shopSubmit: (prefill) => `/submit?prefill=${handedOver.push(prefill)}` } },
  );
  // Spaces are trimmed to an empty area, so the search returns before it sends anything.
  await enter(page.root, 'City, state or ZIP', '  ');
  await page.press('Search');
  expect(page.requests).not.toContain(SEARCH);

  await enter(page.root, 'City, state or ZIP', ' Moor ');
  await page.press('Search');
  expect(page.bodies[SEARCH]).toEqual({ area: 'Moor' });
  expect(page.text()).toContain('0 searches left today');
  // The host's link function stores the shop for the form, so it must only be called once, not at every redraw.
  expect(page.root.querySelector('a[href^="/submit"]')?.getAttribute('href')).toBe('/submit?prefill=1');
  // `formattedAddress` is not handed over, and fields that the answer lacks arrive as empty
  // strings.
  expect(handedOver[0]).toEqual({
    placeId: 'a',
    name: 'The Tin Meeple',
    address: '',
    city: 'Moor',
    state: '',
    zipCode: '',
  });

  // The request is answered with 500, yet the row must go.
  await page.press('Dismiss');
  expect(page.bodies[DISMISS]).toEqual({ placeId: 'a' });
  expect(page.text()).not.toContain('The Tin Meeple');
  // Two places make two links, and the redraws since then have added none.
  expect(handedOver).toHaveLength(2);
});
