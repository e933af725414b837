import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { parse } from 'valibot';
import { expect, test, vi } from 'vitest';
import { LfgListing } from '#shared/api/looking-for-group';
import { PlayerRecord } from '#shared/api/players';
import { usePackStore } from '../../content/packs/pack-store';
import { useProfileStore } from '../../core/profile/profile-store';
import { press } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { LfgListingCard } from '../../social/looking-for-group/lfg-listing-card';
import { CreateLobbyPage } from './create-lobby-page';

vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

vi.mock('../../core/session/safety-consent', async (original) => ({
  ...(await original<object>()),
  hasSafetyConsent: () => true,
}));

test('one lobby is opened, however often the button is pressed meanwhile', async () => {
  let answer = (_: Response) => {};
  const requests = fakeService({
    'POST /api/lobbies': () =>
      new Promise<Response>((resolve) => {
        answer = resolve;
      }),
  });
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
  expect(created()).toMatchObject([{ body: { title: "Ada's Lobby", hostless: false } }]);

  await act(async () => answer(refusal(500, { error: 'No table is free.' })));
  expect(host.textContent).toContain('No table is free.');
  await press('Create Lobby');
  expect(created()).toHaveLength(2);
});

test('a new lobby is for a game that is installed', async () => {
  fakeService({});
  vi.stubGlobal('desktopBridge', {});
  const installedPacks = new Map([['mtg', { id: 'mtg', version: '1', path: '' }]]);
  usePackStore.setState({ installedPacks, loadInstalled: async () => {} });
  const { host } = await act(async () =>
    render(
      <MemoryRouter>
        <CreateLobbyPage />
      </MemoryRouter>,
    ),
  );
  expect(host.textContent).toContain('Configure the basic settings for your Magic: The Gathering match');
  vi.unstubAllGlobals();
});

test('whoever is invited by a player without a lobby is called into the one that is made for them', async () => {
  fakeService({ 'POST /api/lobbies': { code: 'AB2Z', playerId: 'ada' } });
  fakeConnection.setConnected(true);
  useProfileStore.setState({ profile: parse(PlayerRecord, { id: 'ada', displayName: 'Ada' }) });
  const listing = parse(LfgListing, { id: 'l1', playerId: 'bea', displayName: 'Bea' });
  await act(async () =>
    render(
      <MemoryRouter initialEntries={['/social']}>
        <Routes>
          <Route
            path="/social"
            element={<LfgListingCard listing={listing} now={0} isOwn={false} lobbyCode={null} />}
          />
          <Route path="/lobbies" element={<CreateLobbyPage />} />
          <Route path="/lobby/:code" element="" />
        </Routes>
      </MemoryRouter>,
    ),
  );
  await press('Invite to my lobby');
  expect(fakeConnection.sent).toEqual([]);
  await press('Create Lobby');
  expect(fakeConnection.sent).toEqual([['lfg:invite', { listingId: 'l1', lobbyCode: 'AB2Z' }]]);
});
