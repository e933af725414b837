import { act } from 'react';
import { expect, test } from 'vitest';
import { render } from '../../core/testing/render';
import { usePackStore } from '../packs/pack-store';
import { useInstalledGames, usePlayableGames } from './installed-games';

function Games() {
  return (
    <>
      {[...useInstalledGames()].join()} of {usePlayableGames().size}
    </>
  );
}

test('games come with their packs; a leftover folder is no game', () => {
  const { host } = render(<Games />);
  expect(host.textContent).toBe(' of 11');
  const packs = ['leftover', 'mtg', 'dice-throne'].map((id) => [id, { id, version: '1', path: '' }] as const);
  act(() => usePackStore.setState({ installedPacks: new Map(packs) }));
  expect(host.textContent).toBe('DICE_THRONE,MTG of 13');
});
