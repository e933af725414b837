/*
 * Checks the Houses tab against a fake service: which Houses it counts, where accepting an
 * invitation leads and how new members are worded. `open` renders the tab beside an `Address`
 * component, through which the tests read the current path.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, test, vi } from 'vitest';
import { beginSession } from '../../core/session/session';
import { Address, address } from '../../core/testing/address';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { houseActivityItems } from './house-news';
import { HousesTab } from './houses-tab';

// Replaces the realtime socket, so that rendering opens no real connection.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

/**
 * The given answers are spread last, so a test can override the default of having no Houses.
 */
async function open(answers: Parameters<typeof fakeService>[0], game: 'MTG' | null = null) {
  fakeService({ 'GET /api/groups/mine': [], ...answers });
  const { host } = render(
    <MemoryRouter initialEntries={['/social']}>
      <HousesTab game={game} />
      <Address />
    </MemoryRouter>,
  );
  // Lets the first answers arrive and their updates render before a test looks at the page.
  await act(async () => {});
  return { host };
}

// Starts each test with a signed-in player.
beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: false }));

test.each([
  [null, 'Your Houses · 2'],
  ['MTG', 'Your Houses · 1'],
] as const)(
  'with the filter %s it shows "%s", and only Houses of which the player is a member',
  async (game, title) => {
    // Without a filter h1 and h2 count, which makes 2. With MTG only h1 is left, as h2 names
    // another game. The pending h3 counts in neither case, although its game matches.
    const mine = [
      { id: 'h1', games: ['MTG'] },
      { id: 'h2', gameType: 'LORCANA' },
      { id: 'h3', games: ['MTG'], myStatus: 'PENDING' },
    ];
    const { host } = await open({ 'GET /api/groups/mine': mine }, game);
    expect(host.textContent).toContain(title);
  },
);

test.each([
  [{ status: 'ACTIVE', houseId: 'h1' }, '/social/houses/h1'],
  [{ status: 'PENDING', houseId: 'h1' }, '/social'],
])('accepting an invitation with the answer %j leads to %s', async (answer, end) => {
  const { host } = await open({
    'GET /api/me/house-invites': { invites: [{ id: 'i1', house: { id: 'h1', name: 'Owls' } }] },
    'POST /api/me/house-invites/i1/accept': answer,
  });
  // Makes sure that the invitation was there, as its absence at the end would otherwise prove
  // nothing.
  expect(host.textContent).toContain('Invites · 1');
  await press('Accept');
  // Only an active membership opens the House; a pending one stays on `/social`. The invitation
  // disappears either way.
  expect(address()).toBe(end);
  expect(host.textContent).not.toContain('Invites');
});

test('new members are mentioned by name if the name is known', () => {
  const joined = { kind: 'join', houseId: 'h1', houseName: 'Owls', at: '2030-01-05' };
  // The last item is neither a join nor has a title, so the House's name fills both title and
  // meta.
  const items = houseActivityItems([joined, { ...joined, memberName: 'Ada' }, { ...joined, kind: 'event' }]);
  expect(items.map(({ title, meta }) => `${title} (${meta})`)).toEqual([
    'A new member joined Owls (New member)',
    'Ada joined Owls (New member)',
    'Owls (Owls)',
  ]);
});
