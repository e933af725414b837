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
  const player = { id: 'p1', displayName: 'Rolf', collection: ['monk'] };
  fakeService({
    'GET /api/players/p1': () => Response.json(player),
    'PUT /api/players/p1/collection': () => new Response(),
  });
  await useProfileStore.getState().loadProfile();
  const heroes = ALL_HEROES.slice(0, 3);
  showHeroes(heroes);

  const { host } = render(
    <RosterPicker
      selected={[]}
      rosterSize={2}
      dtStyle="draft"
      onToggle={() => {}}
      onSetRoster={() => {}}
      onBack={() => {}}
      onConfirm={() => {}}
    />,
  );
  await press('Select All');
  expect(host.textContent).toContain('Which heroes do you own?');
  player.collection = heroes.map(({ slug }) => slug);
  await press('Save');
  expect(host.textContent).toContain('Pick 2 heroes from your collection');
});
