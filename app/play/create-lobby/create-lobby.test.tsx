/*
 * Checks that repeated clicks send one request and that a refused request can be tried again. The
 * test holds the response back, clicks while it is pending, and then resolves it by hand.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { parse } from 'valibot';
import { expect, test, vi } from 'vitest';
import { PlayerRecord } from '#shared/api/players';
import { useProfileStore } from '../../core/profile/profile-store';
import { press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { CreateLobbyPage } from './create-lobby-page';

// Vitest moves vi.mock above the imports, so the factory loads the fake with a dynamic import and
// can't use an imported name.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

// Keeps the real module and replaces one function, so that the page gets past its consent check
// without a dialog.
vi.mock('../../core/session/safety-consent', async (original) => ({
  ...(await original<object>()),
  hasSafetyConsent: () => true,
}));

test('clicking several times creates only one lobby', async () => {
  // Holds the resolve function of the latest request once there is one.
  let answer = (_: Response) => {};
  const requests = fakeService({
    'POST /api/lobbies': () =>
      new Promise<Response>((resolve) => {
        answer = resolve;
      }),
  });
  // A function, so that each call counts the requests made up to then.
  const created = () => requests.filter(({ call }) => call === 'POST /api/lobbies');
  useProfileStore.setState({ profile: parse(PlayerRecord, { id: 'ada', displayName: 'Ada' }) });
  const { host } = await act(async () =>
    render(
      <MemoryRouter>
        <CreateLobbyPage />
      </MemoryRouter>,
    ),
  );
  expect(host.querySelector('[data-value="unranked"]')?.textContent).toContain('ELO —Stats ✓');
  await press('Create Lobby');
  await press('Create Lobby');
  // The second press came while the first request was open and added nothing. The empty title was
  // replaced by one made from the host's name.
  expect(created()).toMatchObject([{ body: { title: "Ada's Lobby", hostless: false } }]);

  await act(async () => answer(refusal(500, { error: 'No table is free.' })));
  expect(host.textContent).toContain('No table is free.');
  await press('Create Lobby');
  // Two requests in total show that the refusal released the guard.
  expect(created()).toHaveLength(2);
});
