/*
 * Lists the deck archetypes of a game as cards that can be searched, sorted and limited to a
 * format. The chosen format, sorting and search text belong to the caller; this component reports
 * changes through the setters. The rows are filtered by name first, then sorted and drawn.
 */
import { Link } from 'react-router';
import type { DeckMetaRow, DeckTotals } from '#shared/api/deck-meta';
import { DECK_LIMITS } from '#shared/cards/deck-rules';
import type { GameType } from '#shared/games/game-types';
import { matchesQuery } from '#shared/lib/search';
import { countText } from '#shared/lib/texts';
import { type MetaSort, sortMetaRows } from '#shared/stats/deck-meta';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { FormatSelect } from '../kit/format-select';
import { NothingYet } from '../kit/nothing-yet';
import { SortedSearch } from '../kit/sorted-search';
import { DeckArchetypeCard } from './deck-archetype-card';

/**
 * The values are the sort orders that `sortMetaRows` accepts; the labels are free text, so
 * "players" can appear as "Pilots".
 */
const META_SORTS: readonly { value: MetaSort; label: string }[] = [
  { value: 'share', label: 'Play Share' },
  { value: 'winRate', label: 'Win Rate' },
  { value: 'games', label: 'Games' },
  { value: 'players', label: 'Pilots' },
];

/**
 * Each value comes with its setter, and `decks` isn't changed here. `onOpen` is handed on to the
 * cards and receives an archetype's key.
 */
interface DeckArchetypeListProps {
  game: GameType;
  meta: { decks: readonly DeckMetaRow[]; totals: DeckTotals };
  /** "" for all formats. */
  format: string;
  setFormat: (format: string) => void;
  sort: MetaSort;
  setSort: (sort: MetaSort) => void;
  search: string;
  setSearch: (search: string) => void;
  onOpen: (key: string) => void;
}

export function DeckArchetypeList(props: DeckArchetypeListProps) {
  const { game, meta, format, setFormat, sort, setSort, search, setSearch, onOpen } = props;
  const { decks, totals } = meta;
  // Searches the archetype names only, not the pilots or formats.
  const found = decks.filter(({ name }) => matchesQuery(name, search));
  // Built from the totals, not from `found`, so typing a search doesn't alter it. With 40 tracked
  // and 7 deckless games it names 40 with a deck and 7 without.
  const summary = `${countText(totals.trackedGames, 'game')} with a deck · ${totals.decklessGames} without`;
  // Tests `decks`, not `found`: this notice means that there is no data, while a search without a
  // match gets its own line further down.
  if (decks.length === 0) {
    return (
      <NothingYet
        title="No deck data yet"
        action={
          <>
            <p>{summary}</p>
            <Link className="qlmr-btn" to="/matchmaking">
              Choose a deck in Quick Match
            </Link>
          </>
        }
      >
        Archetypes appear once {DECK_LIMITS.publicMinPlayers} players have played the same deck.
      </NothingYet>
    );
  }
  // The search field stays in place when nothing matches, so the text can be corrected.
  return (
    <>
      <SortedSearch
        sorts={<SegmentedControl options={META_SORTS} value={sort} onChange={setSort} />}
        search={search}
        onSearch={setSearch}
        label="Search decks"
        count={summary}
      >
        <FormatSelect game={game} value={format} onChange={setFormat} />
      </SortedSearch>
      {found.length === 0 ? (
        <p role="status">No deck matches “{search}”</p>
      ) : (
        <ul className="qlmr-grid">
          {sortMetaRows(found, sort).map((deck) => (
            <li key={deck.key}>
              <DeckArchetypeCard game={game} deck={deck} onOpen={onOpen} />
            </li>
          ))}
        </ul>
      )}
    </>
  );
}
