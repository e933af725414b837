import { useState } from 'react';
import { Link } from 'react-router';
import type { DeckMeta } from '#shared/api/deck-meta';
import { DECK_LIMITS } from '#shared/cards/deck-rules';
import type { GameType } from '#shared/games/game-types';
import { matchesQuery } from '#shared/lib/search';
import { type MetaSort, sortMetaRows } from '#shared/stats/deck-meta';
import { FormatSelect } from '../kit/format-select';
import { NothingYet } from '../kit/nothing-yet';
import { SortedSearch } from '../kit/sorted-search';
import { DeckArchetypeCard } from './deck-archetype-card';

const META_SORT_LABELS: readonly { value: MetaSort; label: string }[] = [
  { value: 'share', label: 'Play Share' },
  { value: 'winRate', label: 'Win Rate' },
  { value: 'games', label: 'Games' },
  { value: 'players', label: 'Pilots' },
];

interface DeckArchetypeListProps {
  game: GameType;
  meta: DeckMeta;
  format: string;
  onFormat: (format: string) => void;
  onOpen: (key: string) => void;
}

export function DeckArchetypeList({ game, meta, format, onFormat, onOpen }: DeckArchetypeListProps) {
  const [sort, setSort] = useState<MetaSort>('share');
  const [search, setSearch] = useState('');
  const { decks, totals } = meta;
  const found = decks.filter(({ name }) => matchesQuery(name, search));
  const summary = `${totals.trackedGames} games with a deck · ${totals.decklessGames} without`;
  const formats = <FormatSelect game={game} value={format} onChange={onFormat} />;
  if (decks.length === 0) {
    return (
      <>
        {/* It may be what has left nothing to show. */}
        {format !== '' && formats}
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
      </>
    );
  }
  return (
    <>
      <SortedSearch
        sorts={META_SORT_LABELS}
        sort={sort}
        onSort={setSort}
        search={search}
        onSearch={setSearch}
        label="Search decks"
      >
        {formats}
      </SortedSearch>
      <p className="qlmr-leaderboard__count">{summary}</p>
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
