/*
 * Checks `useKeptInAddress` in a hash router, against the real `location.hash`.
 */
import { act } from 'react';
import { HashRouter, Link } from 'react-router';
import { expect, test } from 'vitest';
import { render } from '../testing/render';
import { useKeptInAddress } from './kept-in-address';

function Filtered({ game }: { game: string }) {
  useKeptInAddress({ game });
  return <Link to="?tab=lfg">Again</Link>;
}

test('what is looked at stands in the address beside what others keep there, wherever a link leads', async () => {
  location.hash = '/social?tab=lfg&game=MTG';
  const draw = (game: string) => (
    <HashRouter>
      <Filtered game={game} />
    </HashRouter>
  );
  const { host, redraw } = render(draw('LORCANA'));
  expect(location.hash).toBe('#/social?tab=lfg&game=LORCANA');
  // The link's query has no `game`, so following it drops the value. The new location has another
  // `key`, which runs the effect again although `game` is the same.
  await act(async () => host.querySelector('a')?.click());
  expect(location.hash).toBe('#/social?tab=lfg&game=LORCANA');
  // An empty value removes its own parameter and leaves `tab` alone.
  redraw(draw(''));
  expect(location.hash).toBe('#/social?tab=lfg');
});
