import {
  anything,
  flag,
  givenList,
  id,
  list,
  number,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** The players' ranking lists: `/api/leaderboard/…` Rates are in percent. */

const Ranked = {
  rank: number,
  playerId: id,
  displayName: text,
  avatarUrl: orNull(picture),
  isSample: flag,
  gamesPlayed: number,
  wins: number,
  losses: number,
  winRate: orNull(number),
};

export const FavoriteDeck = record({
  /** Missing if too few players use the deck for it to have a page. */
  key: optional(text),
  name: optional(text),
  identity: list(text),
});
export type FavoriteDeck = Read<typeof FavoriteDeck>;

export const LeaderboardRow = record({
  ...Ranked,
  skillRating: number,
  /** Read by `topHeroesOf`. */
  topCharacters: list(anything),
  favoriteDeck: orNull(FavoriteDeck),
});
export type LeaderboardRow = Read<typeof LeaderboardRow>;

/** GET `/api/leaderboard/<game>?paged=1&limit=<n>&offset=<n>`, for all ranked games or one `&format=` */
export const RankedPage = record({
  rows: givenList(LeaderboardRow),
  /** The number of players on the whole board; null if unknown. */
  total: orNull(number),
});
export type RankedPage = Read<typeof RankedPage>;

export const TournamentLeaderboardRow = record({ ...Ranked, draws: optional(number) });
export type TournamentLeaderboardRow = Read<typeof TournamentLeaderboardRow>;

/** GET `/api/leaderboard/<game>/tournament?limit=<n>` */
export const TournamentBoard = list(TournamentLeaderboardRow);

const Played = record({ gamesPlayed: number });

export const InPersonLeaderboardRow = record({
  ...Ranked,
  skillRating: number,
  region: optional(text),
  topCharacters: list(record({ slug: id, name: text, wins: number })),
  breakdown: record({ throneRoom: Played, playNow: Played }),
});
export type InPersonLeaderboardRow = Read<typeof InPersonLeaderboardRow>;

/** GET `/api/leaderboard/<game>/throne-room?limit=<n>`, best first. */
export const InPersonBoard = list(InPersonLeaderboardRow);

/** GET `/api/leaderboard/<game>/players/<player id>/rank?sort=rating` */
export const OwnRank = record({
  /** Null if the player isn't on the board. */
  rank: orNull(number),
  total: number,
  skillRating: number,
  winRate: optional(number),
  gamesPlayed: number,
  losses: number,
});
export type OwnRank = Read<typeof OwnRank>;

export const LeaderboardSearchResult = record({
  id,
  displayName: text,
  avatarUrl: orNull(picture),
  isSample: flag,
  skillRating: number,
  /** The rating from games played in person. */
  localRating: number,
});
export type LeaderboardSearchResult = Read<typeof LeaderboardSearchResult>;

/** GET `/api/leaderboard/search?q=<part of a name>&gameType=<game>` */
export const LeaderboardSearchAnswer = list(LeaderboardSearchResult);
