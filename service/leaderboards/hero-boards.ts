/*
 * Answers the requests for statistics of heroes, factions and bans. The all-round figures and
 * drafts of heroes come ready from heroResults, while match-ups and recent games are worked out
 * here from the plays of the match book. Factions of the other games are tallied by the pick of
 * each seat. Bans have two sources: drafts for heroes, and the public events of shops for cards.
 */
import type {
  BanStats,
  DraftStats,
  FactionMetaStats,
  HeroGames,
  HeroMatchupRow,
  HeroMetaStats,
} from '#shared/api/leaderboard';
import { factionsFor } from '#shared/factions/factions';
import { TABLE } from '#shared/games/catalog';
import { hasHeroes } from '#shared/games/has-heroes';
import { clamp } from '#shared/lib/numbers';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { HERO_TREND_GAMES } from '#shared/stats/hero-stats';
import { pctOf } from '#shared/stats/measures';
import type { Ground } from '../core/family';
import { queryNumber } from '../core/search-query';
import { matchBook } from '../matches/match-book';
import { pickName } from '../matches/picks';
import { endOf, type Play } from '../matches/played-match';
import { countsOf, emptyTally, talliesBy, tallyOf } from '../matches/tallies';
import { shopBook } from '../shops/shop-book';
import { gameOf } from './game-path';
import { heroResults } from './hero-results';
import { rivalsOf } from './rivals';
import { windowOf } from './window-query';

/**
 * Ids in paths and answers carry this prefix, picks in matches don't: hero-monk becomes monk. A
 * bare slug passes through unchanged.
 */
const CHARACTER_ID = /^hero-/;

/**
 * One entry for each rival with a known pick, so a team match can give two and a match without
 * recorded picks gives none.
 */
const heroesAgainst = (play: Play) => rivalsOf(play).flatMap(({ pick }) => pick ?? []);

/** Statistics of heroes and factions: results, match-ups and bans. */
export function heroBoards({ http, use }: Ground) {
  const resultsIn = use(heroResults);
  const { playsIn, figure } = use(matchBook);
  const { publicEvents } = use(shopBook);

  // Has to be registered before the route with :game in the same place. Hono tries handlers in the
  // order of registration, so the general one would otherwise answer for this game with faction
  // results.
  http.get('/api/leaderboard/DICE_THRONE/characters', (c) => {
    // The two draft counts are only taken out below to keep them from the spread; the draft
    // statistics send them instead.
    const { heroes, gameCount } = resultsIn(windowOf(c));
    return c.json<HeroMetaStats>({
      characters: heroes.map(({ slug, name, games, draftPicks, draftBans, ...results }) => ({
        characterId: `hero-${slug}`,
        characterSlug: slug,
        characterName: name,
        picks: games,
        ...results,
      })),
      totalGames: gameCount,
    });
  });

  http.get('/api/leaderboard/draft-stats', (c) => {
    const { heroes, draftCount } = resultsIn();
    // These rates are shares of all drafts, unlike the pickRate of heroResults. A hero picked in
    // 10 of 100 drafts but available in only 20 has 10 here and 50 there.
    return c.json<DraftStats>({
      totalDrafts: draftCount,
      characters: heroes.map(({ slug, name, draftPicks, draftBans }) => ({
        characterSlug: slug,
        characterName: name,
        picks: draftPicks,
        bans: draftBans,
        pickRate: pctOf(draftPicks, draftCount),
        banRate: pctOf(draftBans, draftCount),
      })),
    });
  });

  http.get('/api/leaderboard/:game/characters', (c) => {
    const game = gameOf(c);
    // The name under which the figure is kept includes the game; with a shared name, one game
    // would be given the tallies of another.
    const tallies = figure(`results of factions in ${game}`, () =>
      talliesBy(playsIn(game), ({ seat }) => seat.pick),
    );
    return c.json<FactionMetaStats>({
      factions: factionsFor(game).map(({ slug, name }) => {
        // Factions that nobody has played are listed too, with zeros from the empty tally.
        const counts = countsOf(tallies.get(slug) ?? emptyTally());
        return { slug, name, ...counts, winRate: pctOf(counts.wins, counts.gamesPlayed) };
      }),
    });
  });

  const playsWith = (characterId: string, plays: readonly Play[]) => {
    const slug = characterId.replace(CHARACTER_ID, '');
    // Plays without a known rival hero are of no use to either caller: they have no match-up and
    // no opponent to show.
    return plays.filter((play) => play.seat.pick === slug && heroesAgainst(play).length > 0);
  };

  http.get('/api/leaderboard/DICE_THRONE/characters/:id/matchups', (c) => {
    const plays = playsWith(c.req.param('id'), playsIn('DICE_THRONE', { window: windowOf(c) }));
    // Each opposing hero gets one row, the hero itself included if it was met on the other side. A
    // play against a team of two heroes counts in both rows.
    const rivals = [...new Set(plays.flatMap(heroesAgainst))].map((slug) => {
      const against = plays.filter((play) => heroesAgainst(play).includes(slug));
      return [slug, tallyOf(against)] as const;
    });
    const rows = rivals.map(([slug, { gamesPlayed, wins, losses }]) => ({
      opponentCharId: `hero-${slug}`,
      opponentSlug: slug,
      opponentName: pickName('DICE_THRONE', slug),
      games: gamesPlayed,
      wins,
      losses,
      winRate: pctOf(wins, gamesPlayed),
    }));
    return c.json<HeroMatchupRow[]>(sortedBy(rows, mostFirst('games')));
  });

  http.get('/api/leaderboard/DICE_THRONE/characters/:id/games', (c) => {
    // A missing limit means the maximum, and values out of range are moved to the nearest bound,
    // so 0 becomes 1.
    const limit = clamp(queryNumber(c, 'limit') ?? HERO_TREND_GAMES, 1, HERO_TREND_GAMES);
    // Cut after filtering, so plays that can't be shown don't use up the limit.
    const plays = playsWith(c.req.param('id'), playsIn('DICE_THRONE')).slice(0, limit);
    return c.json<HeroGames>({
      games: plays.flatMap((play) => {
        const { match, seat } = play;
        const rival = rivalsOf(play).find(({ pick }) => pick);
        // playsWith has already chosen plays with picks on both sides. The check mainly tells the
        // compiler so.
        if (!rival?.pick || !seat.pick) return [];
        const { id, displayName, isSample = false } = rival.player;
        return [
          {
            // The match id alone isn't unique: both players may have played this hero.
            gameId: `${match.id} ${seat.player.id}`,
            endedAt: endOf(match),
            result: seat.result ?? '',
            characterSlug: seat.pick,
            player: { finalHp: seat.finalHealth },
            opponent: {
              id,
              displayName,
              isSample,
              characterSlug: rival.pick,
              characterName: pickName('DICE_THRONE', rival.pick),
              finalHp: rival.finalHealth,
            },
          },
        ];
      }),
    });
  });

  http.get('/api/leaderboard/:game/bans', (c) => {
    const game = gameOf(c);
    // bannedHeroes is a constant defined further down. That works because the handler runs on a
    // request, after heroBoards has finished; a call during the setup above its definition would
    // throw.
    return c.json<BanStats>({
      heroes: hasHeroes(game) ? bannedHeroes() : [],
      cards: bannedCards(TABLE[game].label),
    });
  });

  const bannedHeroes = () =>
    figure('banned heroes', () => {
      // A match appears once for each seat in the plays. The set reduces it to one, or its bans
      // would be counted several times.
      const drafts = new Set(playsIn('DICE_THRONE').map(({ match }) => match));
      const places = [...drafts].flatMap(({ bans, surface }) =>
        (bans ?? []).map((slug) => ({ slug, isOnline: surface === 'online' })),
      );
      return resultsIn().heroes.map(({ slug, name, draftBans }) => {
        // The total comes from heroResults and in person is what remains: 12 bans with 5 online
        // leave 7. Both counts must cover the same all-time matches for the subtraction to hold.
        const online = places.filter((ban) => ban.slug === slug && ban.isOnline).length;
        return { slug, name, total: draftBans, inPerson: draftBans - online, online };
      });
    });

  /** Cards are banned by shops for their events, not in a draft. */
  function bannedCards(gameName: string): BanStats['cards'] {
    // A card banned at three events is in this list three times. The map below keeps one entry for
    // each id, and the repeats give the total.
    const banned = publicEvents()
      .filter(({ games }) => games.includes(gameName))
      .flatMap(({ bannedCards }) => bannedCards);
    return [...new Map(banned.map(({ id, name }) => [id, name]))].map(([id, name]) => {
      const total = banned.filter((card) => card.id === id).length;
      return { id, name, total, inPerson: total, online: 0 };
    });
  }
}
