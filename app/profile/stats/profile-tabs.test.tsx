/*
 * Renders the tabs for games and heroes and the match list with made-up data, and checks the text
 * that a player would read. The data passes the service's schemas first, so a test can't use a
 * shape that the app would refuse. For the game tab, the `game` parameter of the path picks the
 * game that is shown in detail.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { HeroStatRow, MatchHistoryEntry, PlayerStatsSummary } from '#shared/api/stats';
import { list, type Read, read, type Schema } from '#shared/lib/reading';
import { press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { GameStatsTab } from './game-stats-tab';
import { HeroStatsTab } from './hero-stats-tab';
import { MatchHistoryList } from './match-history-list';

/**
 * Throws instead of returning a partial value, so that a mistake in the test data isn't taken for
 * a failed expectation.
 */
function answered<S extends Schema>(schema: S, value: unknown): Read<S> {
  const { success, output } = read(schema, value);
  if (!success) throw new Error("The data of this test doesn't match the service's format");
  return output;
}

/**
 * Runs of white space become one space, but nothing is added between elements: a label and its
 * value read as "Games Played8".
 */
const text = () => document.body.textContent.replace(/\s+/g, ' ');

beforeEach(() => {
  Element.prototype.scrollIntoView = vi.fn();
});

async function showGames(stats: object, path = '/profile') {
  render(
    <MemoryRouter initialEntries={[path]}>
      <GameStatsTab
        playerId="p1"
        stats={answered(PlayerStatsSummary, stats)}
        heroStats={[]}
        gameBreakdowns={[]}
        ranks={{ MTG: 12 }}
      />
    </MemoryRouter>,
  );
  // Lets the work that the first render has started settle before the test reads the page.
  await act(async () => {});
}

/**
 * There are no draws here: games(8, 4) has 4 losses.
 */
const games = (gamesPlayed: number, wins: number) => ({ gamesPlayed, wins, losses: gamesPlayed - wins });

test("results that aren't split by game count for Dice Throne", async () => {
  fakeService({});
  // Without `byGame`, the 8 games in `combined` are listed under Dice Throne, and Magic gets none.
  // Its #12 comes from the ranks in `showGames`.
  await showGames({ combined: games(8, 4) }, '/profile?game=OTHER');
  expect(text()).toContain('Games Played8');
  expect(text()).toContain('Dice Throne8 games · 4W / 4L50%Rating —');
  expect(text()).toContain('Magic: The GatheringNo matches yetRating —#12');
  expect(text()).not.toContain('Best ELO');
});

test('games without an installed pack are still listed, with a link to the packs', async () => {
  fakeService({});
  // With no pack installed, the game that has results asks for its pack, while Unmatched, which
  // has none, just says so.
  vi.stubGlobal('desktopBridge', {
    packs: { listInstalled: async () => [], readManifest: async () => null },
  });
  // Runs even if an expectation fails, so that the following tests don't see this bridge.
  onTestFinished(() => void vi.stubGlobal('desktopBridge', undefined));
  await showGames({ byGame: { MTG: games(3, 2) } });
  expect(text()).toContain('Get a pack →');
  expect(text()).toContain('Magic: The GatheringInstall this pack in Settings → Game Packs');
  expect(text()).toContain('UnmatchedNo matches yet');
});

test('the averages of Dice Throne only count its online matches', async () => {
  fakeService({});
  // The totals are divided by the 4 online games, not by the 6 played: 180 / 4 = 45.0 damage and
  // 30 / 4 = 7.5 turns. With 0 damage received, the efficiency equals the damage dealt.
  const stats = { online_games: 4, total_damage_dealt: 180, total_damage_received: 0, total_turns: 30 };
  const surfaces = { online: games(20, 9) };
  const byGame = { DICE_THRONE: games(6, 3), MTG: games(16, 6) };
  await showGames({ stats, surfaces, byGame, combined: games(22, 9) }, '/profile?game=DICE_THRONE');
  expect(text()).toContain('Games Played6');
  expect(text()).toContain('Avg Damage / Match45.0');
  expect(text()).toContain('Dmg Efficiency180.00x');
  expect(text()).toContain('Avg Turns / Game7.5');
});

test('for a game with factions, a text is shown if their results can’t be loaded', async () => {
  // No request has an answer here. The win rate, 2 of 3, comes from the summary and must appear
  // all the same.
  fakeService({});
  await showGames({ byGame: { UNMATCHED: games(3, 2) } }, '/profile?game=UNMATCHED');
  expect(text()).toContain('Win Rate66.7%');
  expect(text()).toContain('No fighter results yet.');
});

test('heroes can be sorted, paged and opened', async () => {
  // Together with the three named heroes these make 17, listed from most to fewest games: 15 fill
  // the first page, which leaves X13 and Treant for the second.
  const many = Array.from({ length: 14 }, (_, index) => ({
    slug: `x${index}`,
    name: `X${index}`,
    ...games(1, 0),
  }));
  const heroStats = answered(list(HeroStatRow), [
    { slug: 'monk', name: 'Monk', ...games(10, 6), globalRank: 7 },
    { slug: 'ninja', name: 'Ninja', ...games(9, 9) },
    ...many,
    { slug: 'treant', name: 'Treant', ...games(0, 0) },
  ]);
  const played = (id: number, result: string, more: object = {}) => ({
    id: String(id),
    result,
    character: { slug: 'monk', name: 'Monk' },
    game: { gameType: 'DICE_THRONE', ...more },
  });
  // Monk has more than ten matches besides the casual one, so the trend below has to cut them to
  // 10 dots.
  const matchHistory = answered(list(MatchHistoryEntry), [
    played(1, 'WIN'),
    played(2, 'DRAW'),
    played(3, 'LOSS', { surface: 'casual' }),
    { id: '4', result: 'WIN', character: null, game: { gameType: 'MTG' } },
    ...Array.from({ length: 12 }, (_, index) => played(10 + index, index % 2 ? 'WIN' : 'LOSS')),
  ]);
  render(<HeroStatsTab heroStats={heroStats} matchHistory={matchHistory} />);
  const names = () => [...document.querySelectorAll('ol strong')].map((name) => name.textContent);
  // The top win rate is Monk's 6 of 10, not Ninja's 9 of 9, although sorting by win rate puts
  // Ninja first.
  expect(text()).toContain('60%Top Win Rate1Mastered');
  await press('Next');
  expect(names()).toEqual(['X13', 'Treant']);
  // Sorting also leads back from the second page to the first.
  await press('Win Rate');
  expect(names().slice(0, 2)).toEqual(['Ninja', 'Monk']);

  // After sorting, the second button belongs to Monk, whose global rank is 7.
  await act(async () => document.querySelectorAll<HTMLElement>('ol button')[1]?.click());
  expect(text()).toContain('#7Global Rank');
  expect(text()).toContain('over the last 10 online games');
  expect(document.querySelectorAll('.qlmr-trend-dots li')).toHaveLength(10);
  await press('Close');
  // Closing the hero keeps the chosen order.
  expect(names()[0]).toBe('Ninja');
});

test('a match without a hero shows its game, and 0 damage is shown as a value', () => {
  // The second match has no result, game type or start: dashes replace the result and the date,
  // and its mode names the game. The damage taken is shown as 0, while the damage dealt, which is
  // missing, is left out.
  const history = answered(list(MatchHistoryEntry), [
    { id: '1', result: 'WIN', character: null, game: { gameType: 'MTG', startedAt: '2030-01-01T12:00:00Z' } },
    { id: '2', character: { slug: 'monk', name: 'Monk' }, game: { mode: 'duel' }, damageReceived: 0 },
  ]);
  render(<MatchHistoryList history={history} />);
  expect(text()).toContain('WIN Magic: The Gathering');
  expect(text()).toContain('—Monkduel0taken—');
});
