/*
 * Renders a small component that prints the results of the hooks for installed games as one text,
 * then compares that text for different sets of packs. The pack store is shared by the tests, so
 * what one of them loads must be reset.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { render } from '../../core/testing/render';
import { usePackStore } from '../packs/pack-store';
import { useInstalledGames, useIsGameAvailable, useLacksPack, usePlayableGames } from './installed-games';

function Games() {
  const isAvailable = useIsGameAvailable();
  return (
    <>
      {[...useInstalledGames()].join()} of {usePlayableGames().size}
      {isAvailable('MTG') && ', Magic'}
      {useLacksPack() && ', lacks a pack'}
    </>
  );
}

// Eleven games need no pack, and a known pack adds one each: 11 + 2 = 13. The names follow the
// order of the online games, not that of the packs.
test.each([
  [['leftover'], ' of 11, lacks a pack'],
  [['dice-throne'], 'DICE_THRONE of 12'],
  [['leftover', 'mtg', 'dice-throne'], 'DICE_THRONE,MTG of 13, Magic'],
])('with the packs %j the installed games are "%s"', async (ids, games) => {
  const packs = {
    listInstalled: async () => ids.map((id) => ({ id, version: '1', path: '' })),
    readManifest: async () => null,
  };
  vi.stubGlobal('desktopBridge', { packs });
  const { host } = render(<Games />);
  // Before the packs are known, no pack must be reported as missing.
  expect(host.textContent).toBe(' of 11');
  await act(() => usePackStore.getState().loadInstalled(true));
  expect(host.textContent).toBe(games);
  act(() => usePackStore.setState(usePackStore.getInitialState()));
});

test('in a browser all games are available without packs', () => {
  vi.stubGlobal('desktopBridge', undefined);
  // With the packs marked as loaded, only the browser rule can keep "lacks a pack" out of the
  // text.
  act(() => usePackStore.setState({ installedLoaded: true }));
  expect(render(<Games />).host.textContent).toBe(' of 11, Magic');
});
