import {
  date,
  flag,
  given,
  id,
  map,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import { PROFILE_SURFACES } from '#shared/stats/surface-stats';

/** A player's statistics: `/api/stats/<player id>/…` */

export const WinLoss = record({ gamesPlayed: number, wins: number, losses: number });
export const SurfaceCounts = record({ online: WinLoss, throne_room: WinLoss, casual: WinLoss });

/** GET `/api/stats/<player id>`. Maps are by game type. */
export const PlayerStatsSummary = record({
  player: record({ skillRatings: map(orNull(number)), eloRating: orNull(number) }),
  /** All games combined. */
  combined: WinLoss,
  byGame: map(WinLoss),
  surfaces: optional(SurfaceCounts),
  /** Detailed figures, which exist for Dice Throne only. */
  stats: record({
    games_played: optional(number),
    /** The number of online games, on which the figures below are based. */
    online_games: optional(number),
    wins: optional(number),
    losses: optional(number),
    total_damage_dealt: optional(number),
    total_damage_received: optional(number),
    total_healed: optional(number),
    ultimates_landed: optional(number),
    status_effects_applied: optional(number),
    undefendable_damage: optional(number),
    total_rerolls: optional(number),
    total_turns: optional(number),
  }),
});
export type PlayerStatsSummary = Read<typeof PlayerStatsSummary>;

/** Like `PlayerStatsSummary`, but `stats` is required: the profile's tabs treat an answer without it as failed. */
export const ProfileStats = record(
  { ...PlayerStatsSummary.fields, stats: given(PlayerStatsSummary.fields.stats) },
  // Null means that there are no Dice Throne figures. Other games may still have some.
  (answer) => (answer.stats === null ? { ...answer, stats: {} } : answer),
);

/** GET `/api/stats/<player id>/heroes`. With `?gameType=` it returns the factions of another game. */
export const HeroStatRow = record({
  slug: id,
  name: text,
  ...WinLoss.fields,
  /** In percent. */
  winRate: number,
  /** The player's rank among all who play the hero. */
  globalRank: orNull(number),
  avgDamageDealt: optional(number),
  totalDamageDealt: optional(number),
  totalDamageReceived: optional(number),
  totalHealed: optional(number),
  abilitiesActivated: optional(number),
  cardsPlayed: optional(number),
  cardsSold: optional(number),
  ultimatesLanded: optional(number),
});
export type HeroStatRow = Read<typeof HeroStatRow>;

/** GET `/api/stats/<player id>/games` */
export const GameStatsBreakdown = record({
  gameType: id,
  ...WinLoss.fields,
  avgDamagePerMatch: optional(number),
});
export type GameStatsBreakdown = Read<typeof GameStatsBreakdown>;

/** GET `/api/stats/<player id>/history?limit=<n>`, newest first. */
export const MatchHistoryEntry = record({
  id,
  /** "WIN", "LOSS" or "DRAW". */
  result: optional(text),
  /** The hero or faction; null in card games. */
  character: optional(orNull(record({ slug: id, name: text }))),
  game: record({
    gameType: optional(text),
    mode: text,
    surface: optional(oneOf(PROFILE_SURFACES.map(({ surface }) => surface))),
    /** ISO time. */
    startedAt: date,
  }),
  damageDealt: optional(number),
  damageReceived: optional(number),
});
export type MatchHistoryEntry = Read<typeof MatchHistoryEntry>;

/** GET `/api/players/<player id>/tournaments`, newest first. */
export const PlayerTournamentEntry = record({
  tournamentName: text,
  /** 1 for the winner. */
  placement: number,
  playersCount: number,
  system: oneOf(['online', 'in_person'], 'in_person'),
  wins: number,
  losses: number,
  characterSlug: optional(orNull(text)),
  /** ISO time. */
  endedAt: date,
  unrated: flag,
});
export type PlayerTournamentEntry = Read<typeof PlayerTournamentEntry>;
