/*
 * Renders hero tiles to check the initials that stand in for a picture, and which handler a click
 * reaches.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { render } from '../../core/testing/render';
import { HeroTile } from './hero-tile';

test.each([
  ['Monk', 'M'],
  ['Black Widow', 'BW'],
  ['Spider-Man 2099', 'SM'],
])('without a picture %s is shown as %s', (name, letters) => {
  const { host } = render(<HeroTile slug="NOT_IN_ANY_PACK" name={name} />);
  // The image is queried again in each round, because an error may have replaced it.
  for (const _ of ['jpg', 'png'])
    act(() => void host.querySelector('img')?.dispatchEvent(new Event('error')));
  // The element also contains the full name, so Black Widow gives "BWBlack Widow".
  expect(host.querySelector('.qlmr-hero-tile__initials')?.textContent).toBe(letters + name);
});

test('the ownership can be toggled without opening the hero, and a banned hero can’t be opened', () => {
  const onToggle = vi.fn();
  const onClick = vi.fn();
  const { host } = render(<HeroTile slug="monk" name="Monk" owned {...{ onToggle, onClick }} />);
  act(() => host.querySelector<HTMLElement>('[aria-label="I own Monk"]')?.click());
  // The tile is owned, so toggling passes false.
  expect([onToggle.mock.calls, onClick.mock.calls]).toEqual([[[false]], []]);

  const banned = render(<HeroTile slug="monk" name="Monk" banned selected onClick={onClick} />);
  act(() => banned.host.querySelector<HTMLElement>('button')?.click());
  expect(onClick).not.toHaveBeenCalled();
  // Although the tile is selected, the ban suppresses the check mark.
  expect(banned.host.textContent).toBe('MonkBANNED');
});
