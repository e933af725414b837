import { round1 } from '#shared/lib/numbers';
import { alphabetical, mostFirst, sortedBy } from '#shared/lib/sorting';
import { pctOf, STATS_MIN_SAMPLE } from './measures';

/** The sortable columns of the table of decks. */
export const META_SORTS = ['share', 'winRate', 'games', 'players'] as const;

export type MetaSort = (typeof META_SORTS)[number];

/** Statistics of a deck archetype. Shares and rates are in percent. */
export interface MetaRow {
  key: string;
  name: string;
  share: number;
  /** Null if there is no earlier period to compare with. */
  prevShare: number | null;
  winRate: number;
  games: number;
  players: number;
}

export interface FormatRow {
  id: string;
  name: string;
  players: number;
  /** Null if there is no earlier period to compare with. */
  prevPlayers: number | null;
}

export function sortMetaRows<R extends MetaRow>(rows: readonly R[], key: MetaSort): R[] {
  return sortedBy<R>(rows, mostFirst(key), mostFirst('games'), alphabetical('name'));
}

export function topMetaRows<R extends MetaRow>(rows: readonly R[], n = 5): R[] {
  return sortMetaRows(rows, 'share').slice(0, n);
}

export function metaHighlights<R extends MetaRow>(rows: readonly R[]) {
  const proven = rows.filter((row) => row.games >= STATS_MIN_SAMPLE);
  return {
    mostPlayed: sortMetaRows(rows, 'share')[0] ?? null,
    highestWinRate: sortMetaRows(proven, 'winRate')[0] ?? null,
    mostPlayers: sortMetaRows(rows, 'players')[0] ?? null,
  };
}

export function shareDelta({ share, prevShare }: MetaRow): number | null {
  return prevShare === null ? null : round1(share - prevShare);
}

/** The change in the number of players of each format, most played first. */
export function playerCountDeltas(rows: readonly FormatRow[]) {
  const changes = rows.map(({ id, name, players, prevPlayers }) => ({
    id,
    name,
    players,
    deltaPct: prevPlayers ? pctOf(players - prevPlayers, prevPlayers) : null,
    isNew: prevPlayers === 0 && players > 0,
  }));
  return sortedBy(changes, mostFirst('players'), alphabetical('name'));
}
