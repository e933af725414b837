/*
 * Renders the leaderboard and hero pages in a memory router against a fake service, and checks the
 * text, the address and the requests made. Each test starts with open, which takes the answers by
 * method and path, and then presses, fills or navigates. Timers are faked for the whole file, so a
 * test must call wait where the page depends on a delay. Answers stay cached between tests, which
 * is why the clock jumps ahead before each one.
 */
import { act } from 'react';
import { MemoryRouter, Route, Routes } from 'react-router';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { useAuthStore } from '../../core/session/auth-store';
import { Address, address, goTo } from '../../core/testing/address';
import { fill, press } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { HeroDetailPage } from './hero-page/hero-detail-page';
import { LeaderboardPage } from './leaderboard-page';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

const API = 'GET /api/leaderboard';
/**
 * The id is the name in lower case, so player(51, 'Ada') is the row of the player signed in as
 * "ada" before each test, and gets "(you)".
 */
const player = (rank: number, name: string, more: object = {}) => ({
  rank,
  playerId: name.toLowerCase(),
  displayName: name,
  skillRating: 1300,
  gamesPlayed: 20,
  wins: 11,
  losses: 9,
  winRate: 55,
  ...more,
});
/**
 * Losses and win rate follow from the other numbers: 20 picks with 11 wins give 9 losses and 55%.
 * With 0 picks the rate would be NaN.
 */
const hero = (name: string, picks: number, wins: number, more: object = {}) => ({
  characterId: `id-${name}`,
  characterSlug: name,
  characterName: name,
  picks,
  wins,
  losses: picks - wins,
  winRate: (100 * wins) / picks,
  pickRate: 40,
  ...more,
});

const text = () => document.body.textContent;
/**
 * The 400 ms must outlast the pause that the search box waits for after typing, or the searches
 * below would never be sent. Running inside act applies the resulting renders before the next
 * check.
 */
const wait = () => act(() => vi.advanceTimersByTimeAsync(400));

/**
 * An answer may be a plain value, a refusal or a function. A function is called when the request
 * comes in, so a test can change or delay what it returns.
 */
async function open(path: string, answers: Parameters<typeof fakeService>[0]) {
  const requests = fakeService(answers);
  render(
    <MemoryRouter initialEntries={[path]}>
      <Routes>
        <Route path="/leaderboard" element={<LeaderboardPage />} />
        <Route path="/leaderboard/heroes/:slug" element={<HeroDetailPage />} />
        <Route path="*" element={null} />
      </Routes>
      <Address />
    </MemoryRouter>,
  );
  await wait();
  // Maps the list when called, so requests made after opening the page are included. The common
  // prefix is cut: a search call starts with "search".
  return () => requests.map(({ call }) => call.replace(`${API}/`, ''));
}

beforeAll(() => {
  vi.useFakeTimers();
  // Vitest runs a function returned from beforeAll as cleanup after the last test.
  return () => vi.useRealTimers();
});
beforeEach(() => {
  // Makes answers cached by earlier tests expire.
  vi.setSystemTime(Date.now() + 10 * MINUTE_MS);
  useAuthStore.setState({ playerId: 'ada' });
});

test('going back from a profile restores the page of the board', async () => {
  // The same rows answer both pages. Page 3 is requested with the offset (3 - 1) * 25 = 50.
  const rows = [player(51, 'Ada'), player(52, 'Bea', { isSample: true }), player(53, 'deleted_0123abcd')];
  const requests = await open('/leaderboard?game=MTG', {
    [`${API}/MTG?paged=1&limit=25&offset=0`]: { rows, total: 60 },
    [`${API}/MTG?paged=1&limit=25&offset=50`]: { rows, total: 60 },
    [`${API}/MTG?paged=1&limit=25&offset=0&format=modern`]: { rows: [], total: 0 },
    [`${API}/MTG/players/ada/rank?sort=rating`]: { rank: 51, total: 60, skillRating: 1300 },
  });
  expect(text()).toContain('Ada (you)');
  expect(text()).toContain('#51of 60 ranked players');
  await press('3');
  expect(text()).toContain('Showing 51–53 of 60 players');
  // Looks at the markup instead of the text, so the raw name of a deleted player may not appear in
  // an attribute either.
  expect(document.body.innerHTML).not.toContain('deleted_');
  // The profile address matches only the empty "*" route, so the leaderboard is unmounted and
  // can't keep the page number in a component.
  await goTo('/profile?player=bea');
  await goTo(-1);
  // The address doesn't name the page. Its number comes back with the state of the history entry.
  expect(address()).toBe('/leaderboard?game=MTG');
  expect(text()).toContain('Showing 51–53 of 60 players');

  await fill('Format', 'modern');
  await wait();
  expect(text()).toContain('No player has 5 games in Modern yet');
  // These are page 1, page 3 and the first page of Modern. Coming back from the profile used the
  // cached answer for page 3 instead of requesting it again.
  expect(requests().filter((call) => call.includes('paged'))).toHaveLength(3);
});

test('a board that failed to load can be loaded again, and the rest of the page still works', async () => {
  let answer: object = refusal(500);
  await open('/leaderboard?game=RIFTBOUND', {
    // A function, so that the retry gets the value that answer has by then.
    [`${API}/RIFTBOUND?paged=1&limit=25&offset=0`]: () => answer,
    [`${API}/RIFTBOUND/players/ada/rank?sort=rating`]: { rank: null },
  });
  expect(text()).toContain('Failed to load');
  // The rank has a request of its own, so its card is filled although the board failed.
  expect(text()).toContain('Play a ranked online match to get on the board.');
  answer = { rows: [player(1, 'Bea')], total: 1 };
  await press('Retry');
  await wait();
  expect(text()).toContain('🥇');
});

test("if a page fails to load, the previous one isn't shown in its place", async () => {
  await open('/leaderboard?game=MTG', {
    [`${API}/MTG?paged=1&limit=25&offset=0`]: { rows: [player(1, 'Bea')], total: 60 },
    [`${API}/MTG?paged=1&limit=25&offset=25`]: refusal(500),
  });
  // A total of 60 makes three pages of 25, so there is a button for page 2 even though the first
  // answer holds one row.
  await press('2');
  expect(text()).toContain('Failed to load');
  expect(text()).not.toContain('Bea');
});

test('a last page that has become empty leads to the new last page', async () => {
  // The first answer counts 51 players, which makes three pages. When page 3 is requested, only 50
  // are left, and these fill two, so the board has to move to offset 25.
  await open('/leaderboard?game=MTG', {
    [`${API}/MTG?paged=1&limit=25&offset=0`]: { rows: [player(1, 'Bea')], total: 51 },
    [`${API}/MTG?paged=1&limit=25&offset=25`]: { rows: [player(26, 'Cy')], total: 50 },
    [`${API}/MTG?paged=1&limit=25&offset=50`]: { rows: [], total: 50 },
  });
  await press('3');
  await wait();
  expect(text()).toContain('Cy');
  // The range ends with the rows received, not with the page size: one row from 26 on gives 26–26.
  expect(text()).toContain('Showing 26–26 of 50 players');
});

test('the search ignores late answers to earlier texts', async () => {
  const found = (id: string) => [{ id, displayName: id, skillRating: 1400, localRating: 1210 }];
  // Does nothing until the request for "an" is made, which puts the resolver of its pending answer
  // here.
  let tellLate = (_: object) => {};
  const requests = await open('/leaderboard', {
    [`${API}/search?q=an&gameType=DICE_THRONE`]: () =>
      new Promise<object>((resolve) => {
        tellLate = resolve;
      }),
    [`${API}/search?q=ann&gameType=DICE_THRONE`]: found('Annika'),
  });
  const search = async (name: string) => {
    await fill('Search players by name', name);
    await wait();
  };
  await act(async () => document.querySelector<HTMLElement>('[type=search]')?.focus());
  // One letter is too short to search for. Together with the trimming of " ann " this leaves
  // exactly two requests, "an" and "ann".
  await search('a');
  await search('an');
  await search(' ann ');
  // Answers "an" only after the result for "ann" has arrived. Without a check for stale answers,
  // Antonia would replace Annika.
  await act(async () => tellLate(found('Antonia')));
  expect(text()).toContain('Annika');
  expect(text()).toContain('ELO 1400 · Local 1210');
  expect(text()).not.toContain('Antonia');
  expect(requests().filter((call) => call.startsWith('search'))).toHaveLength(2);
});

test("a deck that isn't public shows a notice with a button to the list", async () => {
  const deck = {
    key: 'burn',
    name: 'Burn',
    identity: ['R'],
    share: 12,
    prevShare: 11,
    games: 20,
    players: 4,
  };
  await open('/leaderboard?game=MTG&view=decks&deck=secret', {
    [`${API}/MTG/decks/secret?window=30d`]: refusal(404),
    [`${API}/MTG/decks?window=30d`]: { decks: [deck], totals: { trackedGames: 20, decklessGames: 3 } },
    [`${API}/MTG/decks/burn?window=30d`]: {
      archetype: { name: 'Burn', identity: ['R'], games: 3, winRate: 66.7, share: 12, players: 3 },
      pilots: [],
      formats: [],
      trend: [1, 0, 1],
    },
    [`${API}/MTG/decks/burn/matchups?window=30d`]: [],
  });
  expect(text()).toContain('This deck archetype isn’t public yet');
  await press('Back');
  // The game is gone from the address because it is kept in the history state. The list below is
  // still the one for MTG.
  expect(address()).toBe('/leaderboard?view=decks');
  expect(text()).toContain('20 games with a deck · 3 without');
  await fill('Search decks', 'bu');
  await act(async () => document.querySelector<HTMLElement>('.qlmr-deck-card')?.click());
  await wait();
  expect(address()).toBe('/leaderboard?view=decks&deck=burn');
  // The rate of 66.7 is rounded for display.
  expect(text()).toContain('67%');
  expect(text()).toContain('No matchup data yet');
  // The answers above include none for recent games. Only that section reports a failure, while
  // the rest of the deck is shown.
  expect(text()).toContain('Couldn’t load recent games.');
  await press('Back');
  // The text typed before opening the deck must survive the way there and back.
  expect(document.querySelector<HTMLInputElement>('[aria-label="Search decks"]')?.value).toBe('bu');
});

test("a hero's statistics can be shown for a period or for all time", async () => {
  const opponent = {
    id: 'bea',
    displayName: 'deleted_12345678',
    characterSlug: 'ninja',
    characterName: 'Ninja',
  };
  const game = (gameId: string, result: string) => ({ gameId, result, characterSlug: 'monk', opponent });
  const requests = await open('/leaderboard/heroes/monk', {
    [`${API}/DICE_THRONE/characters`]: {
      characters: [
        hero('monk', 20, 11, { totalDamageReceived: 810, avgDamagePerGame: 44 }),
        hero('ninja', 2, 2),
      ],
    },
    [`${API}/DICE_THRONE/characters?window=30d`]: { characters: [hero('monk', 4, 1)] },
    [`${API}/DICE_THRONE/characters/id-monk/matchups?window=all`]: [
      { opponentSlug: 'ninja', opponentName: 'Ninja', games: 5, wins: 3, losses: 2, winRate: 60 },
      { opponentSlug: 'treant', opponentName: 'Treant', games: 10, wins: 6, losses: 4, winRate: 60 },
    ],
    [`${API}/DICE_THRONE/characters/id-monk/games?limit=40`]: {
      games: [game('g3', 'DRAW'), game('g2', 'WIN')],
    },
  });
  // Monk is first with 11 wins in 20 games, although Ninja won 2 of 2.
  expect(text()).toContain('#1');
  const tiles = () => [...document.querySelectorAll('.qlmr-stat')].map((tile) => tile.textContent);
  // Damage taken arrives as a total and is divided by the games: 810 / 20 = 40.5, shown as 41.
  // Damage dealt arrives as an average already.
  expect(tiles().slice(0, 4)).toEqual([
    '55%Win Rate11W – 9L',
    '20Games',
    '44Avg Damage Dealt / Game',
    '41Avg Damage Taken / Game',
  ]);
  // Of the two games one is a draw, which the trend leaves out.
  expect(text()).toContain('Win Rate Trend · Last 1 game');
  // Both opponents stand at 60%, so the one with more games comes first: Treant with 10 before
  // Ninja with 5, the reverse of the order in the answer.
  expect(text()).toContain('Treant60%6–4Ninja60%3–2');
  expect(text()).toContain('Deleted player');
  await press('30D');
  await wait();
  // The answer for 30 days has no damage numbers, so the tile shows a dash and says that they
  // exist for all time only.
  expect(tiles().slice(0, 3)).toEqual([
    '25%Win Rate1W – 3L',
    '4Games',
    '—Avg Damage Dealt / GameAll-time only',
  ]);

  const asked = requests().length;
  await goTo('/leaderboard/heroes/nobody');
  expect(text()).toContain('Hero not found');
  // The list of heroes is already loaded and has no "nobody", so the page can tell without another
  // request.
  expect(requests()).toHaveLength(asked);
});

test('drafts are shown without win rates if these fail to load, and a search keeps the scale of the bars', async () => {
  const drafted = (name: string, picks: number, bans: number) => ({
    characterSlug: name.toLowerCase(),
    characterName: name,
    picks,
    bans,
  });
  // No answer is given for the win rates, so they show as "— Win".
  await open('/leaderboard?view=drafts', {
    [`${API}/draft-stats`]: {
      totalDrafts: 200,
      characters: [drafted('Monk', 50, 30), drafted('Ninja', 25, 0)],
    },
  });
  const cards = () => [...document.querySelectorAll('.qlmr-tall-hero')].map((card) => card.textContent);
  // The share counts picks and bans together: (50 + 30) / 200 drafts = 40%, made up of 25% picks
  // and 15% bans.
  expect(cards()[0]).toBe('#140%Monk25% Pick15% Ban— Win50 Picks30 Bans');
  await fill('Search heroes', 'nin');
  expect(text()).toContain('Showing 1 of 2 heroes');
  expect(cards()).toEqual(['#112.5%Ninja12.5% Pick0% Ban— Win25 Picks0 Bans']);
  // Ninja's 25 picks are measured against Monk's 50, although the search hides Monk. Measured
  // against the heroes found, the bar would be full.
  expect(document.querySelector<HTMLElement>('.qlmr-share-bar i')?.style.width).toBe('50%');
});

test('bans are shown without rates if the number of drafts fails to load', async () => {
  await open('/leaderboard?view=bans', {
    [`${API}/DICE_THRONE/bans`]: {
      heroes: [{ slug: 'monk', name: 'Monk', total: 4, casual: 1, tournament: 2, ranked: 1 }],
      cards: [{ id: 'c1', name: 'Not Today', total: 2, inPerson: 2, online: 0 }],
    },
  });
  // A ban rate needs the number of drafts, for which no answer is given here.
  expect(text()).toContain('—Avg Ban Rate');
  // The last two numbers are in person and online: 1 casual + 2 tournament = 3, against 1 ranked.
  // The share in person is therefore 3 / 4 = 75%.
  expect(text()).toContain('#1Monk4—3 / 1');
  expect(text()).toContain('Highest In Person ShareMonk · 75%');
  // The text runs together: the total of 2, then "2 in person".
  expect(text()).toContain('Not Today22 in person');
});

test('a format card leads to the players of that format', async () => {
  await open('/leaderboard?game=MTG&view=formats', {
    [`${API}/MTG/formats`]: {
      formats: [
        {
          id: 'commander',
          name: 'Commander',
          players: 4,
          prevPlayers: 0,
          constructed: true,
          decksTracked: 3,
        },
        { id: 'limited', name: 'Limited', players: 5, prevPlayers: 10 },
      ],
    },
    [`${API}/MTG?paged=1&limit=25&offset=0&format=commander`]: { rows: [player(1, 'Bea')], total: 1 },
  });
  const [commander, limited] = [...document.querySelectorAll('.qlmr-format-card')];
  // With 0 players before, there is no percentage to calculate, so the growth reads "4 new".
  // Limited fell from 10 to 5, which gives -50%.
  expect(commander?.textContent).toContain('CommanderACTIVETotal Players4 newDecks Tracked3No qualifying');
  expect(limited?.textContent).toContain('Total Players5 -50%Decks Tracked—');
  expect(text()).toContain('Limited is the most played format.');
  await press('View Leaderboard');
  await wait();
  // The format isn't in the address either. That it was applied shows in the request for commander
  // and in the line below.
  expect(address()).toBe('/leaderboard?view=players');
  expect(text()).toContain('Ranked by record in Commander (min 5 games)');
});
