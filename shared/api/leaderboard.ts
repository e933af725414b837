import {
  date,
  flag,
  givenList,
  id,
  idOrNone,
  list,
  number,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** Hero and faction statistics over all players: `/api/leaderboard/…` Rates are in percent. */

const HeroStats = record({
  characterId: idOrNone,
  characterSlug: id,
  characterName: text,
  picks: number,
  wins: number,
  losses: number,
  winRate: number,
  pickRate: number,
  /** The number of online games. Damage figures are known for these only. */
  onlineGames: optional(number),
  avgDamagePerGame: optional(number),
  totalDamageDealt: optional(number),
  totalDamageReceived: optional(number),
  totalHealed: optional(number),
  abilitiesActivated: optional(number),
  ultimatesLanded: optional(number),
  statusEffectsApplied: optional(number),
  /** The same figures for the preceding time window. */
  prevPicks: optional(number),
  prevWins: optional(number),
});
export type HeroStats = Read<typeof HeroStats>;

/** GET `/api/leaderboard/DICE_THRONE/characters`, for all time or a `?window=` */
export const HeroMetaStats = record({
  characters: list(HeroStats),
  totalGames: number,
});
export type HeroMetaStats = Read<typeof HeroMetaStats>;

const FactionStats = record({
  slug: id,
  name: text,
  gamesPlayed: number,
  wins: number,
  losses: number,
  winRate: number,
});
export type FactionStats = Read<typeof FactionStats>;

/** The same call for a game with factions. */
export const FactionMetaStats = record({ factions: list(FactionStats) });
export type FactionMetaStats = Read<typeof FactionMetaStats>;

const HeroMatchupRow = record({
  opponentCharId: idOrNone,
  opponentSlug: id,
  opponentName: text,
  games: number,
  wins: number,
  losses: number,
  winRate: number,
});
export type HeroMatchupRow = Read<typeof HeroMatchupRow>;

/** GET `/api/leaderboard/DICE_THRONE/characters/<character id>/matchups?window=<window>` */
export const HeroMatchups = list(HeroMatchupRow);

const HeroGameRow = record({
  gameId: id,
  endedAt: orNull(date),
  /** "WIN", "LOSS", "DRAW" or "ABANDONED" from the hero's point of view. */
  result: text,
  characterSlug: text,
  player: record({ finalHp: orNull(number) }),
  opponent: record({
    id: idOrNone,
    displayName: text,
    isSample: flag,
    characterSlug: text,
    characterName: text,
    finalHp: orNull(number),
  }),
});
export type HeroGameRow = Read<typeof HeroGameRow>;

/** GET `/api/leaderboard/DICE_THRONE/characters/<character id>/games?limit=<n>`, the newest first. */
export const HeroGames = record({ games: givenList(HeroGameRow) });
export type HeroGames = Read<typeof HeroGames>;

/** GET `/api/leaderboard/draft-stats` */
export const DraftStats = record({
  totalDrafts: number,
  characters: list(
    record({
      characterSlug: id,
      characterName: text,
      picks: number,
      bans: number,
      /** `pickRate` and `banRate` are in percent of all drafts. */
      pickRate: optional(number),
      banRate: optional(number),
    }),
  ),
});
export type DraftStats = Read<typeof DraftStats>;

/** The number of bans, in total and by place. Some services send the total only. */
const BanCounts = {
  name: text,
  total: number,
  inPerson: optional(number),
  online: optional(number),
  casual: optional(number),
  tournament: optional(number),
  ranked: optional(number),
};

/** GET `/api/leaderboard/<game>/bans` */
export const BanStats = record({
  heroes: list(record({ slug: id, ...BanCounts })),
  cards: list(record({ id, ...BanCounts })),
});
export type BanStats = Read<typeof BanStats>;
