import { id, list, number, optional, type Read, record, text } from '#shared/lib/reading';

/** What all players together do: `/api/leaderboard/…` */

/** GET `/api/leaderboard/DICE_THRONE/characters`. Rates are in percent. */
export const HeroMetaStats = record({
  characters: list(
    record({
      characterId: text,
      characterSlug: id,
      characterName: text,
      picks: number,
      wins: number,
      losses: number,
      winRate: number,
      pickRate: number,
      avgDamagePerGame: optional(number),
      totalDamageDealt: optional(number),
      totalDamageReceived: optional(number),
      totalHealed: optional(number),
      abilitiesActivated: optional(number),
      ultimatesLanded: optional(number),
      statusEffectsApplied: optional(number),
    }),
  ),
  totalGames: number,
});
export type HeroMetaStats = Read<typeof HeroMetaStats>;

/** GET `/api/leaderboard/draft-stats` */
export const DraftStats = record({
  totalDrafts: number,
  characters: list(
    record({
      characterSlug: id,
      characterName: text,
      picks: number,
      bans: number,
      /** In percent of all drafts, as the next one. */
      pickRate: optional(number),
      banRate: optional(number),
    }),
  ),
});
export type DraftStats = Read<typeof DraftStats>;
