/*
 * Checks how the join page finds a tournament and what it then tells the player. Each case opens
 * the page on a fresh fake service, waits until loading is over and compares the page's text, and
 * for one input also the number of requests.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { expect, test } from 'vitest';
import { fakeService, refusal } from '../../../core/testing/fake-service';
import { render } from '../../../core/testing/render';
import { TournamentJoinPage } from './tournament-join-page';

const CUP = { id: 'cup', name: 'The Cup', status: 'registration', joinCode: 'AB12CD' };

/** Opens the page with this id or join code and returns its text. */
async function open(idOrCode: string, changes: object = {}, answers: Parameters<typeof fakeService>[0] = {}) {
  // Later entries win, so answers can override any reply. For cup the computed key is the same as
  // the one above it and gives the same tournament, while other ids get a 404.
  const requests = fakeService({
    'GET /api/tournament/tournaments/cup': { ...CUP, ...changes },
    [`GET /api/tournament/tournaments/${encodeURIComponent(idOrCode)}`]:
      idOrCode === 'cup' ? { ...CUP, ...changes } : refusal(404),
    'GET /api/tournament/by-join/AB12CD': { id: 'cup' },
    ...answers,
  });
  const { host } = render(
    <MemoryRouter initialEntries={[`/tournament/join/${encodeURIComponent(idOrCode)}`]}>
      <Routes>
        <Route path="/tournament/join/:id" element={<TournamentJoinPage />} />
      </Routes>
    </MemoryRouter>,
  );
  // Each pass lets timers and promises run once under act, for as long as the page still says it
  // is loading.
  while (host.textContent?.includes('Loading...')) await act(() => new Promise((next) => setTimeout(next)));
  return { text: host.textContent, calls: requests.map(({ call }) => call) };
}

const NOT_FOUND = 'Tournament not found.';

test('a tournament is found by its id and by its join code', async () => {
  expect((await open('cup')).text).toContain('The Cup');
  // Three requests lie behind this: the code as an id gets a 404, by-join gives cup, and cup is
  // loaded by its id.
  expect((await open('AB12CD')).text).toContain('The Cup');
  const { text, calls } = await open('AB12CDE');
  expect(text).toContain(NOT_FOUND);
  // Seven characters don't pass for a join code, so the lookup by code isn't tried after the 404.
  expect(calls).toHaveLength(1);
  // An id that would lead to another path is refused, and the page says the same as for an unknown
  // tournament.
  const answers = { 'GET /api/tournament/by-join/AB12CD': { id: '../cup' } };
  expect((await open('AB12CD', {}, answers)).text).toContain(NOT_FOUND);
});

const shop = { id: 's1', name: 'The Lantern' };
// The text of neighbouring elements is joined without a space, hence "closed.Watch". Each row
// changes the open cup just where it says so: active alone closes registration, while active with
// lateRegistration keeps sign-up open.
test.each([
  [{}, 'Sign up on your phone'],
  [{ status: 'active', lateRegistration: true }, 'Open sign-up page'],
  [{ status: 'active' }, 'Registration is closed.Watch standings'],
  [{ status: 'cancelled' }, 'Registration is closed.Back to Home'],
  [{ joinCode: 'AB' }, 'Ask the organizer for the sign-up link.'],
  [{ hostShop: shop }, 'Hosted at The Lantern · Awaiting shop approval'],
  [{ hostShop: { ...shop, verified: true } }, 'Hosted at The LanternRegistration open'],
])('for a tournament with %j the page says "%s"', async (changes, words) => {
  expect((await open('cup', changes)).text).toContain(words);
});
