/*
 * Answers requests for a player's totals, heroes, games, match history and past tournaments. Each
 * route resolves the id through existing, which refuses unknown ones, and then reads the plays
 * from the match book or the placings from the past tournaments. Plays are grouped into tallies,
 * and the tallies are shaped into the rows that clients expect. Hero rows also need a comparison
 * with everyone else who played the hero, which masters provides.
 */
import type { PlayerRecord } from '#shared/api/players';
import type {
  GameStatsBreakdown,
  HeroStatRow,
  MatchHistoryEntry,
  PlayerStatsSummary,
  PlayerTournamentEntry,
} from '#shared/api/stats';
import { type GameType, isGameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { clamp, numberOr, round1 } from '#shared/lib/numbers';
import { mostFirst, sortedBy } from '#shared/lib/sorting';
import { pctOf } from '#shared/stats/measures';
import type { ProfileSurface } from '#shared/stats/surface-stats';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { matchBook } from '../matches/match-book';
import { pastTournaments } from '../matches/past-tournaments';
import { pickName } from '../matches/picks';
import type { Play } from '../matches/played-match';
import { countsOf, emptyTally, type Tally, talliesBy, tallyOf } from '../matches/tallies';
import { isErased } from './erased-players';
import { players } from './players';

const HISTORY_MAX = 50;

const gameOf = ({ match }: Play) => match.gameType;
const pickOf = ({ seat }: Play) => seat.pick;
/**
 * Divides by the matches fought, not by the games played: 120 damage in 4 fought matches gives 30.
 * With none fought it returns 0, as a division by zero would not give a usable number.
 */
const perMatch = (sum: number, { fought }: Tally) => (fought > 0 ? round1(sum / fought) : 0);

/**
 * Returns all three surfaces every time; one without plays gets the counts of an empty tally, so
 * that readers need not check for a missing key.
 */
export function surfacesOf(plays: readonly Play[]) {
  const tallies = talliesBy(plays, ({ match }) => match.surface);
  const on = (surface: ProfileSurface) => countsOf(tallies.get(surface) ?? emptyTally());
  return { online: on('online'), throne_room: on('throne_room'), casual: on('casual') };
}

/** Game → totals, the most played game first. */
export const gamesOf = (plays: readonly Play[]) =>
  Object.fromEntries(
    [...talliesBy(plays, gameOf)]
      .sort(([, a], [, b]) => b.gamesPlayed - a.gamesPlayed)
      .map(([game, tally]) => [game, countsOf(tally)]),
  );

/** Statistics of players, computed from the match records. */
export function playerStats({ http, use }: Ground) {
  const { existing } = use(players);
  const { playsOf, playsIn, figure } = use(matchBook);
  const { tournamentsOf } = use(pastTournaments);
  const { member } = use(sessions);

  /** Player → their rank among all who have played this hero, by wins. */
  const masters = (gameType: GameType, pick: string) =>
    figure(`masters of ${pick} in ${gameType}`, () => {
      const withIt = playsIn(gameType).filter(({ seat }) => seat.pick === pick);
      // Erased players are dropped before ranks are given out, so the others move up and no gap
      // shows where they stood.
      const rows = [...talliesBy(withIt, ({ seat }) => seat.player)].flatMap(([player, tally]) =>
        isErased(player) ? [] : [{ player, ...tally }],
      );
      // Games played decide between equal wins: 5 wins in 9 games rank above 5 wins in 7. Players
      // equal in both still get different ranks, because the rank is just the position in this
      // list.
      const best = sortedBy(rows, mostFirst('wins'), mostFirst('gamesPlayed'));
      return new Map(best.map(({ player }, index) => [player, index + 1]));
    });

  // Combines the player's own tally with their place among all who played the hero. The rank is
  // null for anyone masters leaves out, such as an erased player. Games without heroes get no
  // combat fields at all, rather than zeros.
  function heroRow(player: PlayerRecord, gameType: GameType, slug: string, tally: Tally): HeroStatRow {
    const { combat } = tally;
    return {
      slug,
      name: pickName(gameType, slug),
      ...countsOf(tally),
      winRate: pctOf(tally.wins, tally.gamesPlayed),
      globalRank: masters(gameType, slug).get(player) ?? null,
      ...(hasHeroes(gameType) && {
        avgDamageDealt: perMatch(combat.damageDealt, tally),
        totalDamageDealt: combat.damageDealt,
        totalDamageReceived: combat.damageReceived,
        totalHealed: combat.healed,
        abilitiesActivated: combat.abilities,
        cardsPlayed: combat.cardsPlayed,
        cardsSold: combat.cardsSold,
        ultimatesLanded: combat.ultimates,
      }),
    };
  }

  http.get('/api/stats/:id', member, (c) => {
    const player = existing(c.req.param('id'));
    const plays = playsOf(player);
    // Combat figures are taken from Dice Throne plays alone, while the combined totals below count
    // the plays of every game.
    const { combat, ...duels } = tallyOf(plays.filter((play) => gameOf(play) === 'DICE_THRONE'));
    // In byGame the spread comes second and overwrites the first entry when Dice Throne was
    // played. The key keeps its place, so Dice Throne is listed first even if another game was
    // played more.
    return c.json<PlayerStatsSummary>({
      player: { skillRatings: player.skillRatings, eloRating: player.eloRating },
      combined: countsOf(tallyOf(plays)),
      // Always included: without this entry clients assume that all games were Dice Throne.
      byGame: { DICE_THRONE: countsOf(duels), ...gamesOf(plays) },
      surfaces: surfacesOf(plays),
      stats: {
        games_played: duels.gamesPlayed,
        online_games: duels.fought,
        wins: duels.wins,
        losses: duels.losses,
        total_damage_dealt: combat.damageDealt,
        total_damage_received: combat.damageReceived,
        total_healed: combat.healed,
        ultimates_landed: combat.ultimates,
        status_effects_applied: combat.statusEffects,
        undefendable_damage: combat.undefendableDamage,
        total_rerolls: combat.rerolls,
        total_turns: combat.turns,
      },
    });
  });

  http.get('/api/stats/:id/heroes', member, (c) => {
    const player = existing(c.req.param('id'));
    const asked = c.req.query('gameType');
    // A missing or unknown game falls back to Dice Throne instead of being refused.
    const gameType = isGameType(asked) ? asked : 'DICE_THRONE';
    const tallies = talliesBy(playsOf(player, { gameType }), pickOf);
    // Plays without a recorded pick form a group of their own, which is skipped here. The rows can
    // therefore add up to fewer games than the player's total.
    const rows = [...tallies].flatMap(([slug, tally]) =>
      slug ? [heroRow(player, gameType, slug, tally)] : [],
    );
    return c.json<HeroStatRow[]>(sortedBy(rows, mostFirst('gamesPlayed')));
  });

  http.get('/api/stats/:id/games', member, (c) => {
    const tallies = talliesBy(playsOf(existing(c.req.param('id'))), gameOf);
    // The average is left out when nothing was fought, so that clients do not show the 0 that
    // perMatch would return.
    const rows = [...tallies].map(([gameType, tally]) => ({
      gameType,
      ...countsOf(tally),
      ...(tally.fought > 0 && { avgDamagePerMatch: perMatch(tally.combat.damageDealt, tally) }),
    }));
    return c.json<GameStatsBreakdown[]>(sortedBy(rows, mostFirst('gamesPlayed')));
  });

  http.get('/api/stats/:id/history', member, (c) => {
    // A missing or non-numeric limit becomes NaN and falls back to 50. Numbers are held between 1
    // and 50, so 0 gives 1 and 500 gives 50.
    const limit = clamp(numberOr(Number(c.req.query('limit')), HISTORY_MAX), 1, HISTORY_MAX);
    // Nothing is sorted here: the entries kept are the first ones in the order playsOf returns.
    const plays = playsOf(existing(c.req.param('id'))).slice(0, limit);
    // An absent result or absent combat figures are omitted from the entry, whereas an absent pick
    // is sent as an explicit null.
    return c.json<MatchHistoryEntry[]>(
      plays.map(({ match: { id, gameType, mode, surface, startedAt }, seat: { result, pick, combat } }) => ({
        id,
        ...(result && { result }),
        character: pick === null ? null : { slug: pick, name: pickName(gameType, pick) },
        game: { gameType, mode, surface, startedAt: new Date(startedAt).toISOString() },
        ...(combat && { damageDealt: combat.damageDealt, damageReceived: combat.damageReceived }),
      })),
    );
  });

  // The pick is sent only for games with heroes; for others the field is null, whatever the
  // placing holds.
  http.get('/api/players/:id/tournaments', member, (c) =>
    c.json<PlayerTournamentEntry[]>(
      tournamentsOf(existing(c.req.param('id'))).map(({ tournament, placing }) => ({
        tournamentName: tournament.name,
        placement: placing.placement,
        playersCount: tournament.playersCount,
        system: tournament.isOnline ? 'online' : 'in_person',
        wins: placing.wins,
        losses: placing.losses,
        characterSlug: hasHeroes(tournament.gameType) ? placing.pick : null,
        endedAt: new Date(tournament.endedAt).toISOString(),
        unrated: tournament.isUnrated,
      })),
    ),
  );
}
