/*
 * Answers the request for a player's public profile by gathering figures from matches, standings,
 * tournaments, achievements, houses, shops and friends. No result is kept here; the answer is put
 * together anew for each request. The handler finds the player, fetches their plays once and
 * derives the totals and the figures per game from that one list. Whether the viewer may see the
 * collection decides about the hero count and about the achievements that would hint at it.
 */
import type { PlayerProfileSummary } from '#shared/api/player-profiles';
import type { PlayerRecord } from '#shared/api/players';
import { GAME_TYPES } from '#shared/games/game-types';
import { achievementCategory } from '#shared/profile/achievement-categories';
import { sessions } from '../accounts/sessions';
import { achievements } from '../achievements/achievements';
import type { Ground } from '../core/family';
import { houseBook } from '../houses/house-book';
import { matchBook } from '../matches/match-book';
import { pastTournaments } from '../matches/past-tournaments';
import { pickName } from '../matches/picks';
import { standings } from '../matches/standings';
import { countsOf, talliesBy, tallyOf } from '../matches/tallies';
import { shopBook } from '../shops/shop-book';
import { friends } from '../social/friends';
import { gamesOf, surfacesOf } from './player-stats';
import { players } from './players';
import { hidesBelongings } from './profiles';

const TOP_CHARACTERS = 6;
/**
 * The cut comes after the private achievements are filtered out, so others move up and the list
 * still has up to six entries.
 */
const ACHIEVEMENTS = 6;

/** The public summary of a player: games, ranks, tournaments and achievements. */
export function profileSummaries({ http, use }: Ground) {
  const { existing } = use(players);
  const { playsOf } = use(matchBook);
  const { ranksOf } = use(standings);
  const { tournamentsOf } = use(pastTournaments);
  const { completedBy } = use(achievements);
  const { friendCount } = use(friends);
  const { of: housesOf } = use(houseBook);
  const { publicEvents } = use(shopBook);

  // Groups the Dice Throne plays by the hero picked for the seat and leaves out plays without a
  // pick. Heroes with more wins come first. If wins are equal, more losses rank higher, which
  // favors the hero with more decided games: 5 wins and 3 losses come before 5 wins and 1 loss.
  function topCharactersOf(player: PlayerRecord): PlayerProfileSummary['topCharacters'] {
    const tallies = talliesBy(playsOf(player, { gameType: 'DICE_THRONE' }), ({ seat }) => seat.pick);
    return [...tallies]
      .flatMap(([slug, { wins, losses }]) =>
        slug ? [{ slug, name: pickName('DICE_THRONE', slug), wins, losses }] : [],
      )
      .sort((a, b) => b.wins - a.wins || b.losses - a.losses)
      .slice(0, TOP_CHARACTERS);
  }

  // A lower placement is better, and 1 is the winner, who also counts among the top eight.
  // Placements of 1, 5 and 9 give 3 attended, 2 in the top eight and 1 won.
  function tournamentCounts(player: PlayerRecord): PlayerProfileSummary['tournaments'] {
    const placements = tournamentsOf(player).map(({ placing }) => placing.placement);
    return {
      attended: placements.length,
      topEight: placements.filter((placement) => placement <= 8).length,
      won: placements.filter((placement) => placement === 1).length,
    };
  }

  // An event counts once, however many of its registrations belong to the player. Players are
  // compared as objects, so this needs the stored record and not a copy of it.
  const countsIn = (player: PlayerRecord): PlayerProfileSummary['counts'] => ({
    friends: friendCount(player),
    houses: housesOf(player).length,
    events: publicEvents().filter(({ registrations }) => registrations.some((one) => one.player === player))
      .length,
  });

  http.get('/api/players/:id/profile', use(sessions).member, (c) => {
    const player = existing(c.req.param('id'));
    // The location goes out as `region`. Ratings that are null are left out of `ratings`, so a
    // client finds no key for an unrated game.
    const { displayName, avatarUrl, skillRatings, collection, tags, links, location } = player;
    const plays = playsOf(player);
    // The win rate is a fraction of the games played: 12 wins in 20 games give 0.6. Without games
    // it is null, because 0 / 0 would be NaN.
    const total = countsOf(tallyOf(plays));
    // Players see their own profile in full, since the viewer is compared with the player. For
    // others, a private collection is reported as null and not as 0, which would look like an
    // empty one.
    const isPrivate = hidesBelongings(player, c.var.account.player);
    return c.json<PlayerProfileSummary>({
      displayName,
      avatarUrl,
      region: location,
      ratings: Object.fromEntries(
        Object.entries(skillRatings).flatMap(([game, rating]) => (rating === null ? [] : [[game, rating]])),
      ),
      skillRatings: {},
      ranks: ranksOf(player),
      byGame: gamesOf(plays),
      byGameSurfaces: Object.fromEntries(
        GAME_TYPES.flatMap((gameType) => {
          // A game without plays gets no entry, so the keys of `byGameSurfaces` tell which games
          // the player has played.
          const own = plays.filter(({ match }) => match.gameType === gameType);
          return own.length > 0 ? [[gameType, surfacesOf(own)]] : [];
        }),
      ),
      topCharacters: topCharactersOf(player),
      achievements: completedBy(player)
        .filter(({ key }) => !isPrivate || achievementCategory(key) !== 'collection')
        .slice(0, ACHIEVEMENTS),
      stats: { ...total, winRate: total.gamesPlayed > 0 ? total.wins / total.gamesPlayed : null },
      tournaments: tournamentCounts(player),
      counts: countsIn(player),
      collectionCount: isPrivate ? null : collection.length,
      collectionPrivate: isPrivate,
      tags,
      links,
    });
  });
}
