import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { ALL_HEROES } from '../../content/heroes/hero-list';
import { showHeroes } from '../../content/heroes/testing/heroes';
import { useProfileStore } from '../../core/profile/profile-store';
import { beginSession } from '../../core/session/session';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { RosterPicker } from './roster-picker';
import type { DtStyle } from './roster-rules';

const heroes = ALL_HEROES.slice(0, 3);
const slugs = heroes.map(({ slug }) => slug);
const EDITOR = 'Which heroes do you own?';

/** The picker of somebody with this collection, which the service keeps. */
async function openPicker(collection: string[], dtStyle: DtStyle) {
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  const player = { id: 'p1', displayName: 'Rolf', collection };
  fakeService({
    'GET /api/players/p1': () => Response.json(player),
    'PUT /api/players/p1/collection': () => new Response(),
  });
  await useProfileStore.getState().loadProfile();
  showHeroes(heroes.map(({ slug, name, set }) => ({ id: slug, name, set })));

  const onBack = vi.fn();
  const { host } = render(
    <RosterPicker
      selected={[]}
      rosterSize={1}
      dtStyle={dtStyle}
      onToggle={() => {}}
      onSetRoster={() => {}}
      onBack={onBack}
      onConfirm={() => {}}
    />,
  );
  return { host, player, onBack };
}

test.each([
  ['select', 0, true],
  ['select', 1, false],
  ['draft', 1, true],
  ['draft', 2, false],
  ['random', 0, false],
] as const)('for "%s", whoever owns %i heroes is asked for more: %s', async (dtStyle, owned, isAsked) => {
  const { host } = await openPicker(slugs.slice(0, owned), dtStyle);
  expect(host.textContent.includes(EDITOR)).toBe(isAsked);
});

test('whoever owns too few heroes to bring any tells of more on the spot', async () => {
  const { host, player } = await openPicker([], 'select');
  const tiles = () => [...host.querySelectorAll<HTMLElement>('.qlmr-hero-tile__hero')];
  // Whoever saves nobody has nobody to choose either.
  await press('Save');
  for (const index of heroes.keys()) await act(async () => tiles()[index]?.click());
  expect(tiles().map((tile) => tile.getAttribute('aria-pressed'))).toEqual(['true', 'true', 'true']);
  player.collection = slugs;
  await press('Save');
  expect(host.textContent).toContain('Pick 1 hero from your collection');
});

test('the way back leads to the choice, or past it for whoever has none', async () => {
  const wanted = await openPicker(slugs, 'select');
  await press('Manage Collection →');
  expect(wanted.host.textContent).toContain(EDITOR);
  await press('Back');
  expect(wanted.host.textContent).not.toContain(EDITOR);
  expect(wanted.onBack).not.toHaveBeenCalled();
  wanted.host.remove();

  const needed = await openPicker([], 'select');
  await press('Back');
  expect(needed.onBack).toHaveBeenCalledOnce();
});
