/*
 * Renders the tile picker and the carousel, then checks the attributes of their tiles and whether
 * clicks and keys reach `onSelect`. That spy is shared by the tests, so its calls are cleared
 * before each one.
 */
import { act, type ComponentProps } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressKey } from '../../../core/testing/controls';
import { render } from '../../../core/testing/render';
import { GameCarousel } from './game-carousel';
import { GameTilePicker } from './game-tile-picker';

const onSelect = vi.fn();

beforeEach(() => void vi.clearAllMocks());

/**
 * Renders two games of which only MTG has its pack, and clicks the tile of the other, LORCANA,
 * which is also the active game. The given props override these defaults, and the click has
 * already happened when the function returns.
 */
function pick(props: Partial<ComponentProps<typeof GameTilePicker>>) {
  const { host } = render(
    <GameTilePicker
      games={['MTG', 'LORCANA']}
      activeGame="LORCANA"
      onSelect={onSelect}
      isAvailable={(game) => game === 'MTG'}
      installAction="Install"
      {...props}
    />,
  );
  const tile = host.querySelector<HTMLButtonElement>('[data-game="LORCANA"]');
  act(() => tile?.click());
  return { host, tile };
}

test('a game without its pack can be shown as selected, but not be clicked', () => {
  const { host, tile } = pick({});
  expect(tile?.className).toBe('qv-ticket qlmr-gametile on qv-ticket-on');
  expect(tile?.title).toBe('Lorcana — install this pack in Settings → Game Packs');
  expect(tile?.getAttribute('aria-current')).toBe('true');
  // Without `activeGames` only one game can be selected, so the tile is marked as current and
  // isn't a toggle button.
  expect(tile?.hasAttribute('aria-pressed')).toBe(false);
  // A disabled button ignores `click()`.
  expect(onSelect).not.toHaveBeenCalled();
  expect(host.textContent).toContain('Install');
});

test('with "dimmed", a game without its pack can be clicked', () => {
  // `activeGames` takes precedence over `activeGame`, so LORCANA no longer counts as selected
  // although it is still the active game.
  const { tile } = pick({ unavailable: 'dimmed', activeGames: ['MTG'] });
  expect(tile?.className).toBe('qv-ticket qlmr-gametile is-dim');
  expect(tile?.title).toBe('Lorcana — pack not installed; leaderboards are still available');
  expect(tile?.getAttribute('aria-pressed')).toBe('false');
  expect(onSelect).toHaveBeenCalledWith('LORCANA');
});

test('the link to install packs is hidden if none is missing', () => {
  expect(pick({ isAvailable: () => true }).host.textContent).not.toContain('Install');
});

test('arrow keys select the next enabled game of the carousel', () => {
  const { host } = render(
    <GameCarousel
      games={[
        { gameType: 'MTG', disabled: true },
        { gameType: 'LORCANA', count: 3, badge: 'New' },
      ]}
      allOption={{ label: 'Any game' }}
      value="MTG"
      onSelect={onSelect}
    />,
  );
  // MTG is selected but disabled, so it is checked and yet can't be the tab stop. The first
  // enabled tile, "Any game", takes that role.
  const radios = [...host.querySelectorAll<HTMLElement>('[role="radio"]')];
  expect(
    radios.map((radio) => [
      radio.getAttribute('aria-label'),
      radio.getAttribute('aria-checked'),
      radio.tabIndex,
    ]),
  ).toEqual([
    ['Any game', 'false', 0],
    ['Magic', 'true', -1],
    ['Lorcana (3), New', 'false', -1],
  ]);
  // LORCANA is the last tile, so the right arrow wraps around to the first one and selects it with
  // a single call.
  radios[2]?.focus();
  pressKey('ArrowRight');
  expect(document.activeElement).toBe(radios[0]);
  expect(onSelect.mock.calls).toEqual([['all']]);
});
