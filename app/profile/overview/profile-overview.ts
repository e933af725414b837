/*
 * Merges a profile with the separately loaded player data into one flat object for the overview
 * cards. For the player's own profile it prefers the profile and the hero statistics, for others
 * the summary. Each part of `PlayerData` may be missing, so the fields fall back to null, an empty
 * value or the profile's own.
 */
import { heroOfRecord } from '#shared/api/player-profiles';
import { socialCounts } from '#shared/profile/social-counts';
import { playedGamesOnly } from '#shared/stats/played-games';
import { topDecksByWins } from '#shared/stats/top-decks';
import { pctOrNull } from '#shared/stats/win-rate';
import type { PlayerProfile } from '../../core/profile/player-profile';
import type { PlayerData } from '../page/player-data';

/**
 * Limits both sources, the player's own ranking and the list from the summary.
 */
const TOP_CHARACTERS_SHOWN = 5;

/** The data for the overview cards. */
export type ProfileOverview = ReturnType<typeof overviewOf>;

export function overviewOf(
  { bio, tags, links, collection, collectionPrivate }: PlayerProfile,
  { summary, stats, heroStats }: PlayerData,
  isOwn: boolean,
) {
  // Stays empty without a summary, so `stats` is empty too, rather than a row of zeros.
  const total = summary?.stats;
  return {
    stats: total && { ...total, winRate: pctOrNull(total.winRate, total.gamesPlayed) },
    surfaces: stats?.surfaces ?? null,
    tournaments: summary?.tournaments ?? null,
    counts: socialCounts(summary?.counts),
    // The player's own collection may have changed since the summary was loaded.
    collectionCount: isOwn ? collection.length : (summary?.collectionCount ?? null),
    isCollectionPrivate: !isOwn && (collectionPrivate || summary?.collectionPrivate === true),
    byGame: playedGamesOnly(summary?.byGame),
    ratings: summary?.ratings ?? {},
    ranks: summary?.ranks ?? {},
    topCharacters: isOwn
      ? topDecksByWins(heroStats, TOP_CHARACTERS_SHOWN)
      : (summary?.topCharacters ?? []).slice(0, TOP_CHARACTERS_SHOWN).map((hero) => {
          // The slug from here is the key for finding the hero's row in the statistics.
          const { slug, name } = heroOfRecord(hero);
          // The summary doesn't count draws, so take the number of matches from the statistics.
          const gamesPlayed = heroStats.find((one) => one.slug === slug)?.gamesPlayed;
          // With 4 wins, 3 losses and a draw, `gamesPlayed` is 8, not 7. It is undefined if the
          // statistics have no row for this hero.
          return { slug, name, wins: hero.wins, losses: hero.losses, gamesPlayed };
        }),
    bio,
    tags: (!isOwn && summary?.tags) || tags,
    links: (!isOwn && summary?.links) || links,
  };
}
