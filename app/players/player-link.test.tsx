/*
 * Checks the player's name and the profile card behind it by rendering them in a memory router
 * with a faked service. `link` draws only the name and `card` draws the opened modal, and both are
 * judged by visible text, the current address and the requests made. Many expected strings run
 * together because `textContent` puts no space between neighbouring elements.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeAll, expect, test, vi } from 'vitest';
import { Address, address } from '../core/testing/address';
import { press, pressKey } from '../core/testing/controls';
import { fakeService, refusal } from '../core/testing/fake-service';
import { loadParts } from '../core/testing/parts';
import { render } from '../core/testing/render';
import { PlayerLink } from './player-link';
import { PlayerProfileModal } from './player-profile-modal';

beforeAll(loadParts);

/**
 * Derives the losses, so `games(11, 6)` stands for 6 wins and 5 losses.
 */
const games = (gamesPlayed: number, wins = 0) => ({ gamesPlayed, wins, losses: gamesPlayed - wins });
const dialog = () => document.querySelector('[role="dialog"]');

/**
 * The id contains a space to show that it is encoded in both the address and the request. Unlike
 * in the component itself, `liveSession` is on by default here.
 */
const link = (displayName: string, liveSession = true) =>
  render(
    <MemoryRouter>
      <PlayerLink {...{ playerId: 'a b', displayName, liveSession }} />
      <Address />
    </MemoryRouter>,
  ).host;

test('a name opens a card at a table and the profile elsewhere, and is plain text for deleted players', async () => {
  const requests = fakeService({ 'GET /api/players/a%20b/profile': { displayName: 'Ada' } });
  // The check for deleted names comes before the one for `liveSession`, so there is no button even
  // at a table.
  expect(link('deleted_0123abcd').innerHTML).toBe('<span>Deleted player</span>');
  link('Bea', false);
  await press('Bea');
  expect(address()).toBe('/profile?player=a%20b');
  // Following the link only changes the address. The profile is requested by the card, not by the
  // name.
  expect(requests).toEqual([]);

  link('Ada');
  // Closing removes the modal from the page, so opening it again asks the service again: one
  // request after the first round, two after the second.
  for (const opening of [1, 2]) {
    await press('Ada');
    expect(dialog()?.getAttribute('aria-label')).toBe("Ada's profile");
    expect(requests).toHaveLength(opening);
    pressKey('Escape');
    expect(dialog()).toBeNull();
  }
});

async function card(profile: object, path = '/'): Promise<string> {
  fakeService({ 'GET /api/players/p1/profile': profile });
  render(
    <MemoryRouter initialEntries={[path]}>
      <Address />
      <PlayerProfileModal playerId="p1" onClose={() => {}} />
    </MemoryRouter>,
  );
  // Gives the service's answer time to arrive and be drawn. Without it, the text would be that of
  // the loading state.
  await act(async () => {});
  return dialog()?.textContent ?? '';
}

test('the card shows the most played game, or the first of several', async () => {
  // Both games have 11 matches. Lorcana stands first in `byGame` and yet Magic is expected, so a
  // tie isn't settled by the order of the record.
  const text = await card({
    displayName: 'Ada',
    region: 'EU',
    skillRatings: { MTG: 1450 },
    ranks: { MTG: 7 },
    byGame: { LORCANA: games(11, 2), MTG: games(11, 6) },
    byGameSurfaces: { MTG: { online: games(1, 1), throne_room: games(4, 2), casual: games(6, 3) } },
    topCharacters: [{ characterSlug: 'monk', wins: 3, losses: 1 }, { name: 'Nobody' }],
  });
  expect(text).toContain('#7 · Magic: The Gathering Main EU');
  // 6 wins in 11 games are 54.5%, shown as 55%.
  expect(text).toContain('11Games6Wins5Losses55%Win Rate1450Rating');
  expect(text).toContain('Online1 game · 1W');
  // In person adds up two surfaces: 4 + 6 games and 2 + 3 wins.
  expect(text).toContain('In Person10 games · 5W');
  // This record has no name, so its slug is shown instead.
  expect(text).toContain('monk 3–1');
  expect(text).toContain('+17 games not played yet');

  // The button is found by its whole text: name, wins and losses, rating and rank. Lorcana below
  // has neither rating nor rank, so its text ends with a dash.
  await press('Magic6W · 5L1450#7');
  expect(dialog()?.textContent).toContain('Online1W–0LIn Person2W–2LCasual3W–3L');
  await press('Lorcana2W · 9L—');
  expect(dialog()?.textContent).toContain('No surface breakdown available.');
  // 'Casual' appears only in the details of Magic, so its absence proves that opening Lorcana
  // closed them.
  expect(dialog()?.textContent).not.toContain('Casual');
});

test('at a table the full profile opens in a new window', async () => {
  // The spy keeps a window from being opened and records the requested address, while the table's
  // own address has to stay the same.
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  await card({ displayName: 'Ada' }, '/game/AB2Z');
  await press('View Full Profile →');
  expect(open.mock.lastCall?.[0]).toMatch(/#\/profile\?player=p1$/);
  expect(address()).toBe('/game/AB2Z');
});

test('the card also works for players without games', async () => {
  // A lobby isn't a table: its path doesn't start with `/game/`, so the button navigates in the
  // same window.
  const text = await card({ displayName: 'Ada' }, '/lobby/AB2Z');
  await press('View Full Profile →');
  expect(address()).toBe('/profile?player=p1');
  expect(text).toContain('0Games0Wins0Losses0%Win Rate—Rating');
  expect(text).toContain('By Game+19 games not played yet');
  expect(text).not.toContain('Main');
});

test("an error is shown if the profile can't be loaded", async () => {
  expect(await card(refusal(500))).toContain('Failed to load player profile.');
});

test('a late answer for the previous player is ignored', async () => {
  // Replaced by the promise's `resolve` once p1's profile is requested, which lets the test answer
  // after p2 has taken over.
  let answer = (_profile: object) => {};
  fakeService({
    'GET /api/players/p1/profile': () => new Promise<object>((resolve) => (answer = resolve)),
    'GET /api/players/p2/profile': { displayName: 'Bea' },
  });
  const modal = (playerId: string) => (
    <MemoryRouter>
      <PlayerProfileModal playerId={playerId} onClose={() => {}} />
    </MemoryRouter>
  );
  const { redraw } = render(modal('p1'));
  // No `key` is set, so the same modal instance receives the new id and has to discard the older
  // request itself.
  redraw(modal('p2'));
  await act(async () => answer({ displayName: 'Ada' }));
  expect(dialog()?.getAttribute('aria-label')).toBe("Bea's profile");
});
