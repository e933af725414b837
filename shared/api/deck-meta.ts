import {
  date,
  flag,
  givenList,
  givenText,
  id,
  list,
  number,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** Deck statistics of card games: `/api/leaderboard/<game>/decks` and `/formats`. Rates and shares are in percent. */

const Archetype = { name: text, identity: list(text) };
const Results = { wins: number, losses: number, winRate: number };

export const DeckMetaRow = record({
  key: id,
  ...Archetype,
  ...Results,
  share: number,
  games: number,
  players: number,
  /** Null if there is no earlier time window to compare with. */
  prevShare: orNull(number),
  prevPlayers: orNull(number),
});
export type DeckMetaRow = Read<typeof DeckMetaRow>;

const DeckTotals = record({ trackedGames: number, decklessGames: number });
export type DeckTotals = Read<typeof DeckTotals>;

/** GET `/api/leaderboard/<game>/decks?window=<window>`, for all formats or one `&format=` */
export const DeckMeta = record({
  decks: givenList(DeckMetaRow),
  /** Null if missing: the overview of all decks then counts as failed to load. */
  totals: orNull(DeckTotals),
});
export type DeckMeta = Read<typeof DeckMeta>;

export const DeckTournament = record({ id, name: text, endedAt: orNull(date), participants: number });
export type DeckTournament = Read<typeof DeckTournament>;

/** GET `/api/leaderboard/<game>/recent-tournaments` */
export const RecentDeckTournaments = record({ tournaments: givenList(DeckTournament) });
export type RecentDeckTournaments = Read<typeof RecentDeckTournaments>;

const Pilot = { playerId: id, displayName: text, avatarUrl: orNull(picture) };

export const FormatStatsRow = record({
  id,
  name: text,
  players: number,
  /** Null if there is no earlier time window to compare with. */
  prevPlayers: orNull(number),
  constructed: flag,
  decksTracked: number,
  topPlayer: orNull(record({ ...Pilot, record: record({ wins: number, losses: number }) })),
});
export type FormatStatsRow = Read<typeof FormatStatsRow>;

/** GET `/api/leaderboard/<game>/formats`, for all time or a `?window=` */
export const FormatStats = record({ formats: givenList(FormatStatsRow) });
export type FormatStats = Read<typeof FormatStats>;

/** GET `/api/leaderboard/<game>/decks/<key>?window=<window>` */
export const DeckArchetypeStats = record({
  archetype: record({
    name: givenText,
    identity: givenList(text),
    games: number,
    winRate: number,
    share: number,
    players: number,
  }),
  pilots: givenList(record({ ...Pilot, ...Results })),
  formats: givenList(record({ id, name: text, ...Results })),
  /** Games with a winner, oldest first: 1 for a win, 0 for a loss. */
  trend: givenList(number),
});
export type DeckArchetypeStats = Read<typeof DeckArchetypeStats>;

/** GET `/api/leaderboard/<game>/decks/<key>/matchups?window=<window>` */
export const DeckMatchups = list(record({ key: id, ...Archetype, ...Results }));
export type DeckMatchups = Read<typeof DeckMatchups>;

const DeckGame = record({
  gameId: id,
  endedAt: orNull(date),
  /** "WIN", "LOSS" or "DRAW" from the deck's point of view. */
  result: text,
  opponent: record({
    displayName: text,
    /** `archetypeKey` and `archetypeName` are null if the opponent's deck is private. */
    archetypeKey: orNull(text),
    archetypeName: orNull(text),
  }),
});
export type DeckGame = Read<typeof DeckGame>;

/** GET `/api/leaderboard/<game>/decks/<key>/games?window=<window>`, the newest first. */
export const DeckGames = record({ games: givenList(DeckGame) });
export type DeckGames = Read<typeof DeckGames>;
