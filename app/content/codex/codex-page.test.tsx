/*
 * Tests the codex as a whole, by rendering the page in a memory router with a fake service and
 * pressing its controls by name. Each test opens an address, acts like a player and then compares
 * the address, the focus, the rules panel or the visible heroes. The session, the roster and the
 * service replies are set up anew before each test, and some tests replace a part of them. The
 * stores are shared with the app code, so the tests read and change them directly.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { emptyTierCounts } from '#shared/codex/hero-tiers';
import { useAuthStore } from '../../core/session/auth-store';
import { beginSession } from '../../core/session/session';
import { Address, address, goTo } from '../../core/testing/address';
import { press, pressKey } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { showHeroes } from '../heroes/testing/heroes';
import { useRulesPanelStore } from '../rules/panel/rules-panel-store';
import { CodexPage } from './codex-page';

const hero = (id: string, name: string, set: string, archetype = 'All-In') => ({
  id,
  name,
  set,
  archetype,
  difficulty: 2,
});
/**
 * Monk alone has the archetype "Buh Bye", and Thor alone belongs to another set, so combining
 * these two filters leaves no hero.
 */
const HEROES = [
  { ...hero('monk', 'Monk', 'season-1', 'Buh Bye'), overview: ['Calm.'], abilities: [{ name: 'Bow' }] },
  hero('ninja', 'Ninja', 'season-1'),
  hero('thor', 'Thor', 'marvel'),
];

/**
 * The 1,200 games are fewer than the `minGames` of 2,000 below, and there is no win rate. That
 * puts all heroes under "Not enough data" when ranked by win rate.
 */
const rated = (slug: string, tier: string | null) => ({
  slug,
  community: { tier, votes: 0, distribution: emptyTierCounts() },
  winRate: null,
  games: 1200,
});
/**
 * Thor is S for the community but A in the player's own list, so the tests can tell the two
 * rankings apart.
 */
const TIERS = {
  heroes: [rated('monk', 'B'), rated('ninja', null), rated('thor', 'S')],
  mine: { thor: 'A' },
  minGames: 2000,
};

async function open(query: string) {
  const { host } = render(
    <MemoryRouter initialEntries={[`/encyclopedia${query}`]}>
      <CodexPage />
      <Address />
    </MemoryRouter>,
  );
  // Lets the promises of the fake service settle and React render their results before the test
  // looks at the page.
  await act(async () => {});
  const named = (selector: string) =>
    [...host.querySelectorAll(selector)].map((element) => element.getAttribute('aria-label'));
  return { host, named };
}

/** The heroes of each tier: "Tier S: Thor". */
const board = (host: HTMLElement) =>
  [...host.querySelectorAll('.qlmr-tier')].flatMap((row) => {
    const heroes = [...row.querySelectorAll('.qlmr-tier__hero')].map((chip) =>
      chip.getAttribute('aria-label'),
    );
    // Tiers without heroes are left out, which keeps the expected lists short.
    return heroes.length > 0 ? [`${row.getAttribute('aria-label')}: ${heroes.join(', ')}`] : [];
  });

// Voting needs a signed-in player with a verified email. Only Ninja has replies for saving and
// deleting a vote, so tests that change a tier must use this hero.
beforeEach(() => {
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  useAuthStore.setState({ isAuthenticated: true, emailVerified: true });
  showHeroes(HEROES);
  fakeService({
    'GET /api/hero-tiers': TIERS,
    'GET /api/tcg/games': [{ id: 'lorcana', cardCount: 1234 }],
    'PUT /api/hero-tiers/ninja': { hero: rated('ninja', 'C'), mine: 'C' },
    'DELETE /api/hero-tiers/ninja': { hero: rated('ninja', null), mine: null },
  });
});

afterEach(() => vi.unstubAllGlobals());

// An unknown game, or one in lower case, falls back to the heroes of Dice Throne. A view that the
// game doesn't have falls back too: `view=tiers` shows "Cards" for Lorcana. Magic has no badge
// because the fake service lists only Lorcana.
test.each([
  ['', '3 HEROES', 'Heroes'],
  ['?game=OTHER&view=rules', '3 HEROES', 'Heroes'],
  ['?game=mtg&view=tiers', '3 HEROES', 'Tier List'],
  ['?game=LORCANA&view=tiers', '1,234 CARDS', 'Cards'],
  ['?game=MTG&view=rules', undefined, 'Rules'],
])('the address "%s" shows %s and the view "%s"', async (query, badge, view) => {
  const { host } = await open(query);
  expect(host.querySelector('.qlmr-banner .qv-ticket')?.textContent).toBe(badge);
  const chosen = '.qlmr-codex__views :is([aria-selected="true"], [aria-pressed="true"])';
  expect(host.querySelector(chosen)?.textContent).toBe(view);
});

test('a hero opens with the rules beside it, and closing it returns to the same place', async () => {
  const { host, named } = await open('?view=tiers');
  await press('Thor');
  expect([address(), named('section[aria-label$="detail"]')]).toEqual([
    '/encyclopedia?character=thor',
    ['Thor detail'],
  ]);
  expect(useRulesPanelStore.getState()).toMatchObject({
    isOpen: true,
    target: { kind: 'hero', slug: 'thor' },
  });
  expect(host.querySelectorAll('[role="tab"][id]')).toHaveLength(1);

  await press('Close hero details');
  // Opening a hero from the tier list has left that view, so closing it leads to the plain address
  // without `view`.
  expect(address()).toBe('/encyclopedia');
  // The focus is back on the tile of the closed hero, and the arrow keys go on from there.
  expect(document.activeElement?.getAttribute('data-slug')).toBe('thor');
  pressKey('ArrowRight');
  expect(document.activeElement?.getAttribute('data-slug')).toBe('monk');
  await goTo(-1);
  expect(named('section[aria-label$="detail"]')).toEqual(['Thor detail']);
  // Coming back through the view buttons must not move the focus to a hero, unlike closing its
  // details.
  await press('Tier List');
  await press('Heroes');
  expect(document.activeElement).toBe(document.body);

  await press('Lorcana');
  expect([address(), useRulesPanelStore.getState().isOpen]).toEqual(['/encyclopedia?game=LORCANA', false]);
});

test('going back from a hero to a card game closes the rules of Dice Throne', async () => {
  await open('?game=LORCANA');
  await press('Dice Throne');
  await press('Tier List');
  await press('Thor');
  expect(useRulesPanelStore.getState().isOpen).toBe(true);
  // Choosing the game, the view and the hero each added a history entry, so three steps back lead
  // to Lorcana again.
  for (let pages = 0; pages < 3; pages++) await goTo(-1);
  expect([address(), useRulesPanelStore.getState().isOpen]).toEqual(['/encyclopedia?game=LORCANA', false]);
});

test('heroes can be filtered, and all filters can be cleared when nothing is left', async () => {
  const { host } = await open('');
  const heroes = () =>
    [...host.querySelectorAll('[role="option"]')].map((tile) => tile.getAttribute('data-slug'));
  await press('Buh Bye');
  expect([heroes(), host.querySelector('[role="status"]')?.textContent]).toEqual([['monk'], '1 hero']);
  // Both detours take the hero list off the page. The filter is still set afterwards because the
  // page, not the list, holds it.
  for (const elsewhere of ['Tier List', 'Lorcana']) {
    await press(elsewhere);
    expect(heroes()).toEqual([]);
    await press(elsewhere === 'Lorcana' ? 'Dice Throne' : 'Heroes');
    expect(heroes()).toEqual(['monk']);
  }
  await press('Marvel');
  expect(host.textContent).toContain('No heroes match your filters');
  await press('Clear all filters');
  // Clearing the filters brings back the two heroes of the first season, but not Thor.
  expect(heroes()).toEqual(['monk', 'ninja']);
});

test('a player changes their own list by selecting a hero and then a tier', async () => {
  const { host } = await open('?view=tiers');
  expect(board(host)).toEqual(['Tier S: Thor', 'Tier B: Monk']);
  await press('Win rate');
  // The ranking by win rate ignores the votes, so even Thor and Monk lose their tiers here.
  expect(board(host)).toEqual(['Not enough data: Monk, Ninja, Thor']);
  await press('My list');
  expect(board(host)).toEqual(['Tier A: Thor', 'Unrated: Monk, Ninja']);

  await press('Ninja');
  await press('Place Ninja in tier C');
  // The reply to the vote contains the new tier C, which moves Ninja out of "Unrated". The focus
  // must stay with the hero although its chip is now in another row.
  expect(board(host)).toEqual(['Tier A: Thor', 'Tier C: Ninja', 'Unrated: Monk']);
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Ninja');
  await press('Ninja');
  // Escape drops the selection, so no button for moving a hero may remain.
  pressKey('Escape');
  expect(host.querySelector('[aria-label^="Move"]')).toBeNull();
  await press('Ninja');
  // Moving to "Unrated" deletes the vote, and the reply has null as the player's tier.
  await press('Move Ninja to Unrated');
  expect(board(host)).toEqual(['Tier A: Thor', 'Unrated: Monk, Ninja']);
});

test('for players who can’t vote, clicking on a hero opens it', async () => {
  // Overrides the verified email from the setup. Without the right to vote there is nothing to
  // select a hero for, so a click opens its details, where the rating buttons are disabled.
  useAuthStore.setState({ emailVerified: false });
  const { host } = await open('?view=tiers');
  await press('My list');
  expect(host.textContent).toContain('Verify your email to vote');
  await press('Ninja');
  expect(address()).toBe('/encyclopedia?character=ninja');
  expect(host.querySelector<HTMLButtonElement>('[aria-label="Rate S"]')?.disabled).toBe(true);
  expect(host.textContent).toContain('Needs 2,000 online games — 1,200 so far');
});

test('tiers that failed to load can be loaded again', async () => {
  // A service without replies makes the tiers fail, while the roster is still there from the
  // setup. The second fake service then answers the retry.
  fakeService({});
  const { host } = await open('?view=tiers');
  expect(host.textContent).toContain("Couldn't load hero tiers.");
  fakeService({ 'GET /api/hero-tiers': TIERS });
  await press('Try again');
  expect(board(host)).toEqual(['Tier S: Thor', 'Tier B: Monk']);
});
