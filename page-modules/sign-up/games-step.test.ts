/*
 * Renders the games step, clicks its tiles and buttons, and compares the pressed tiles and the
 * picks that reach the host.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { gameModule } from '#shared/games/page-module';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { bindGames, gamesStepHtml } from './games-step';

beforeEach(() => {
  qlmrNamespace().game = gameModule;
});

afterEach(() => {
  delete (globalThis as { QLMR?: unknown }).QLMR;
});

const press = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();

/**
 * Lists the tiles in page order, which can differ from the order of selection.
 */
const pressed = () =>
  [...document.querySelectorAll<HTMLElement>('[aria-pressed="true"]')].map((tile) => tile.dataset.suPick);

test('continues with the games in the order of selection, or only with "shop owner"', () => {
  const onContinue = vi.fn();
  document.body.innerHTML = gamesStepHtml({ selected: ['MTG'] });
  bindGames(document.body, { onContinue });

  press('[data-su-pick="KAPOW"]');
  // Clicks the caption inside the tile, which must count as a click on the tile.
  press('[data-su-pick="DICE_THRONE"] .su-tile__cap');
  expect(pressed()).toEqual(['DICE_THRONE', 'MTG', 'KAPOW']);
  press('[data-su-continue]');

  press('[data-su-pick="shop-owner"]');
  expect(pressed()).toEqual(['shop-owner']);
  press('[data-su-continue]');
  // Without `onSkip`, this makes the third call below: no games and no shop owner, although that
  // tile is still pressed.
  press('[data-su-skip]');

  expect(onContinue.mock.calls).toEqual([
    [{ games: ['MTG', 'KAPOW', 'DICE_THRONE'], shopOwnerOnly: false }],
    [{ games: [], shopOwnerOnly: true }],
    [{ games: [], shopOwnerOnly: false }],
  ]);
});

test('ignores invalid options and hooks of the host', () => {
  // `as never` gets values of the wrong type past the compiler. The 1 must not count as true.
  document.body.innerHTML = gamesStepHtml({ selected: null, shopOwnerOnly: 1 } as never);
  bindGames(document.body, { onContinue: 'next' } as never);
  expect(pressed()).toEqual([]);
  // A string can't be called, so the hook must have been dropped before this click.
  press('[data-su-continue]');
});
