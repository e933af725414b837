/*
 * Tests the way from a remembered session to the client, the sign-in page or the terms, using the
 * real auth store and a faked service. `start` renders the gate and waits for the first answers. A
 * test can then call `fakeService` again to change how the service answers from there on, before
 * it presses a button.
 */
import { act, type ReactNode } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { authedFetch } from '../../../core/api/authed-fetch';
import { SERVER_ORIGIN } from '../../../core/api/origin';
import { NOBODY } from '../../../core/session/auth-state';
import { useAuthStore } from '../../../core/session/auth-store';
import { beginSession } from '../../../core/session/session';
import { fill, press } from '../../../core/testing/controls';
import { fakeService, refusal } from '../../../core/testing/fake-service';
import { loadParts } from '../../../core/testing/parts';
import { render } from '../../../core/testing/render';
import { AuthGate } from './auth-gate';

const ACCEPT = 'POST /api/auth/accept-terms';
const NEW_TERMS = 'Our terms have been updated';

/**
 * The service is at version 2.0, so `account('2.0')` opens the client, while `account('1.8')`
 * brings up the terms first.
 */
function account(tosVersion: string) {
  return {
    'GET /api/auth/me': { id: 'p1', displayName: 'Ada', tosVersion },
    'GET /api/legal/version': { version: '2.0' },
  };
}

/** Starts the client with a remembered session. Returns a function that reads the text of the page. */
async function start(client: ReactNode = 'The client'): Promise<() => string> {
  // The store is shared by all tests in this file, so it is reset before each start.
  // `isInitializing` has to be true, because the gate checks the session only then.
  useAuthStore.setState({ ...NOBODY, serverTosVersion: null, isInitializing: true });
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  const { host } = render(
    <MemoryRouter>
      <AuthGate>{client}</AuthGate>
    </MemoryRouter>,
  );
  // No answer has arrived yet at this point. The empty `act` below lets the faked ones come in and
  // render.
  expect(host.textContent).toBe('Loading...');
  await act(async () => {});
  return () => host.textContent ?? '';
}

beforeAll(loadParts);
afterEach(() => vi.unstubAllGlobals());

test('a refused session leads to the sign-in page', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  fakeService({ 'GET /api/auth/me': refusal(401) });
  const text = await start();
  expect(text()).toContain('Forgot password?');
});

test('if the service is unreachable, the sign-in page says so and a remembered player can try again without a password', async () => {
  // With no answers listed, the service counts as unreachable.
  fakeService({});
  const text = await start();
  expect(text()).toContain('Server unavailable — check your connection');
  fakeService(account('2.0'));
  await press('Try again');
  expect(text()).toBe('The client');
});

test('new terms are shown above the client, and text that was being typed is still there afterwards', async () => {
  // The later key wins, so the current version is unknown at the start and the client opens
  // despite the old 1.8.
  fakeService({ ...account('1.8'), 'GET /api/legal/version': refusal(503) });
  const text = await start(<input name="draft" />);
  await fill('draft', 'half a message');
  // Keep the element itself: the last line compares it by identity, which would fail if the client
  // had been mounted anew behind the terms.
  const draft = document.querySelector('[name="draft"]');

  fakeService({ 'GET /api/legal/version': { version: '2.1' }, [ACCEPT]: { tosVersion: '2.1' } });
  // Returning to the window makes the client ask for the version again. It now gets 2.1, which is
  // newer than 1.8.
  await act(async () => window.dispatchEvent(new Event('focus')));
  expect(text()).toContain(NEW_TERMS);
  await press('I Agree & Continue');
  // The client is just an input here, which has no text content, so an empty text means that the
  // terms are gone.
  expect(text()).toBe('');
  expect(document.querySelector('[name="draft"]')).toBe(draft);
});

test('the client opens only after the service has saved that the terms were accepted', async () => {
  fakeService({ ...account('1.8'), [ACCEPT]: refusal(503, { error: 'Try again soon.' }) });
  const text = await start();
  expect(text()).toContain(NEW_TERMS);
  await press('I Agree & Continue');
  expect(text()).toContain('Try again soon.');

  fakeService({});
  await press('I Agree & Continue');
  expect(text()).toContain('Server unavailable — check your connection');

  fakeService({ [ACCEPT]: { tosVersion: '2.0' } });
  await press('I Agree & Continue');
  expect(text()).toBe('The client');
});

test('a request refused because of new terms is sent again after they were accepted', async () => {
  // Both versions are 1.8, so nothing is asked at the start. Only the refused request reveals that
  // there are new terms.
  fakeService({ ...account('1.8'), 'GET /api/legal/version': { version: '1.8' } });
  const text = await start();
  const posted: unknown[] = [];
  // `push` returns the new length: 1 for the first request, which is refused, and 2 for the
  // repeated one, which gets a 201.
  fakeService({
    [ACCEPT]: { tosVersion: '2.0' },
    'POST /api/x': ({ body }) =>
      posted.push(body) === 1 ? refusal(403, { code: 'TOS_REQUIRED' }) : refusal(201),
  });
  // Don't await this yet. It settles only after the terms are accepted further down, so the test
  // would hang here.
  const answer = authedFetch(`${SERVER_ORIGIN}/api/x`, { method: 'POST', body: '"a long reply"' });
  await act(async () => {});
  expect(text()).toContain(NEW_TERMS);
  await press('I Agree & Continue');
  expect((await answer).status).toBe(201);
  expect(posted).toEqual(['a long reply', 'a long reply']);
});

test("a player who doesn't accept the terms can sign out without a request to the service", async () => {
  fakeService(account('1.8'));
  const text = await start();
  // Replaced after the start, so the list holds only requests made from here on.
  const requests = fakeService({});
  await press('Log out');
  expect(text()).toContain('Forgot password?');
  expect(requests).toEqual([]);
});
