import { act } from 'react';
import { expect, test } from 'vitest';
import { ALL_HEROES } from '../../content/heroes/hero-list';
import { showHeroes } from '../../content/heroes/testing/heroes';
import { useProfileStore } from '../../core/profile/profile-store';
import { beginSession } from '../../core/session/session';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { RosterPicker } from './roster-picker';

test('whoever owns too few heroes to bring any tells of more on the spot', async () => {
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  const player = { id: 'p1', displayName: 'Rolf', collection: [] as string[] };
  fakeService({
    'GET /api/players/p1': () => Response.json(player),
    'PUT /api/players/p1/collection': () => new Response(),
  });
  await useProfileStore.getState().loadProfile();
  const heroes = ALL_HEROES.slice(0, 3);
  showHeroes(heroes.map(({ slug, name, set }) => ({ id: slug, name, set })));

  const { host } = render(
    <RosterPicker
      selected={[]}
      rosterSize={1}
      dtStyle="select"
      onToggle={() => {}}
      onSetRoster={() => {}}
      onBack={() => {}}
      onConfirm={() => {}}
    />,
  );
  const tiles = () => [...host.querySelectorAll<HTMLElement>('.qlmr-hero-tile')];
  // Whoever saves nobody has nobody to choose either.
  await press('Save');
  for (const index of heroes.keys()) await act(async () => tiles()[index]?.click());
  expect(tiles().map((tile) => tile.getAttribute('aria-pressed'))).toEqual(['true', 'true', 'true']);
  player.collection = heroes.map(({ slug }) => slug);
  await press('Save');
  expect(host.textContent).toContain('Pick 1 hero from your collection');
});
