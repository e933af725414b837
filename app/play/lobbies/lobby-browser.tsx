/*
 * Polls the public lobbies and shows them filtered and sorted. The filters and the sort order are
 * local state and are applied again in each render, so a refresh keeps the player's choices. The
 * controls for mode and game take their options from the unfiltered list, otherwise a choice would
 * remove its own alternatives. If nothing is left to show, NoLobbies offers to clear the filters
 * or to create a lobby.
 */
import { useState } from 'react';
import { countText } from '#shared/lib/texts';
import { LOBBY_TIER_IDS, LOBBY_TIERS } from '#shared/lobby/tiers';
import { WEBCAM_GAME_TYPES } from '../../content/games/game-lists';
import { ALL_GAMES_OPTION } from '../../content/games/rails/carousel-items';
import { GameCarousel } from '../../content/games/rails/game-carousel';
import { usePolled } from '../../core/async/use-polled';
import { SearchField } from '../../core/kit/fields/search-field';
import { Icon } from '../../core/kit/icons/icon';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { lobbyModeName } from './lobby-facts';
import { filterLobbies, type LobbyFilters, NO_FILTERS, sortLobbies } from './lobby-filters';
import { LobbyList } from './lobby-list';
import { fetchPublicLobbies } from './public-lobbies';
import './lobby-browser.css';

/**
 * Ten seconds, in milliseconds.
 */
const REFRESH_MS = 10_000;

/** The list of all public lobbies. */
export function LobbyBrowser({ onCreate }: { onCreate: () => void }) {
  const { value, hasFailed } = usePolled(fetchPublicLobbies, REFRESH_MS);
  const [filters, setFilters] = useState(NO_FILTERS);
  const [sort, setSort] = useState('recent');
  // Takes only the filters that change and keeps the others, so each control needs to know just
  // its own field.
  const change = (changes: Partial<LobbyFilters>) => setFilters({ ...filters, ...changes });

  // Empty until a first result is there. The game and match type filters and the count are hidden
  // while this list is empty.
  const lobbies = value ?? [];
  // Filtering comes first, so that only the lobbies to be shown are sorted.
  const shown = sortLobbies(filterLobbies(lobbies, filters), sort);
  const { query, mode, game, tier } = filters;
  // The set lists each mode once, in the order in which it first appears among the lobbies.
  const modes = new Set(lobbies.map((lobby) => lobby.mode));
  // Spaces alone don't count as a search. The sort order is left out because it is no filter, and
  // NO_FILTERS doesn't reset it.
  const isFiltered = query.trim() !== '' || mode !== 'any' || game !== null || tier !== null;

  return (
    <div className="qlmr-lobbies">
      <div className="qlmr-lobbies__search">
        <SearchField
          label="Search lobbies"
          placeholder="Search lobbies by title or host"
          value={query}
          onChange={(text) => change({ query: text })}
        />
        <select aria-label="Mode" value={mode} onChange={({ target }) => change({ mode: target.value })}>
          <option value="any">Any Mode</option>
          {[...modes].map((one) => (
            <option key={one} value={one}>
              {lobbyModeName(one)}
            </option>
          ))}
        </select>
        <select aria-label="Sort" value={sort} onChange={({ target }) => setSort(target.value)}>
          <option value="recent">Recently Created</option>
          <option value="players">Players</option>
        </select>
      </div>
      {lobbies.length > 0 && (
        <>
          <GameFilter lobbies={lobbies} filters={filters} onChange={change} />
          <fieldset className="qlmr-lobbies__tiers" aria-label="Filter by match type">
            {[null, ...LOBBY_TIER_IDS].map((id) => (
              <button
                key={id}
                type="button"
                className="qlmr-btn qlmr-btn--sm"
                aria-pressed={id === tier}
                onClick={() => change({ tier: id })}
              >
                {id ? LOBBY_TIERS[id].label : 'All'}
              </button>
            ))}
          </fieldset>
          <p className="qlmr-lobbies__count" aria-live="polite">
            {countText(shown.length, 'lobby', 'lobbies')} found
          </p>
        </>
      )}
      <LoadedList
        // After a failed request show an empty list and no error, because it is repeated soon.
        items={value || hasFailed ? shown : null}
        hasFailed={false}
        failed={null}
        loading={<LoadingLine>Scanning lobbies...</LoadingLine>}
        empty={
          <NoLobbies
            isNone={lobbies.length === 0}
            onCreate={onCreate}
            onClear={isFiltered && lobbies.length > 0 ? () => setFilters(NO_FILTERS) : null}
          />
        }
      >
        {(found) => <LobbyList lobbies={found} />}
      </LoadedList>
    </div>
  );
}

interface GameFilterProps {
  /**
   * Takes the type from filterLobbies, so the two can't drift apart.
   */
  lobbies: Parameters<typeof filterLobbies>[0];
  filters: LobbyFilters;
  onChange: (changes: Partial<LobbyFilters>) => void;
}

/** The games of the current lobbies, with the number of lobbies that match the other filters. */
function GameFilter({ lobbies, filters, onChange }: GameFilterProps) {
  // The game filter is dropped for the counts, otherwise all other games would fall to 0. With 3
  // lobbies of one game and 2 of another, the carousel still shows 5, 3 and 2 after one is chosen.
  const ofAllGames = filterLobbies(lobbies, { ...filters, game: null });
  // Keeps the order of WEBCAM_GAME_TYPES. The chosen game stays in the list even if its last lobby
  // closes, so the active filter remains visible.
  const games = WEBCAM_GAME_TYPES.filter(
    (type) => type === filters.game || lobbies.some(({ gameType }) => gameType === type),
  );
  // The filter uses null for all games and the carousel uses ALL_GAMES_OPTION, so the value is
  // translated in both directions. A lobby whose game is not in WEBCAM_GAME_TYPES counts towards
  // all games but gets no entry of its own.
  return (
    <GameCarousel
      ariaLabel="Filter by game"
      allOption={{ count: ofAllGames.length }}
      games={games.map((gameType) => ({
        gameType,
        count: ofAllGames.filter((lobby) => lobby.gameType === gameType).length,
      }))}
      value={filters.game ?? ALL_GAMES_OPTION}
      onSelect={(value) => onChange({ game: value === ALL_GAMES_OPTION ? null : value })}
    />
  );
}

interface NoLobbiesProps {
  /** There are no lobbies at all, not only none that match the filters. */
  isNone: boolean;
  onCreate: () => void;
  /**
   * Null if there is nothing to clear, either because no filter is set or because there are no
   * lobbies at all. The button then creates a lobby instead.
   */
  onClear: (() => void) | null;
}

/**
 * The texts follow isNone and the button follows onClear. With no lobbies at all the caller passes
 * null even if a search is typed, since clearing it would not bring up any.
 */
function NoLobbies({ isNone, onCreate, onClear }: NoLobbiesProps) {
  // The click handler calls the chosen function without arguments, so the click event is not
  // passed to the caller.
  return (
    <EmptyState
      icon={<Icon name="users" />}
      title={isNone ? 'No lobbies yet' : 'No lobbies match that filter'}
      action={
        <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={() => (onClear ?? onCreate)()}>
          {onClear ? (
            'Clear filters'
          ) : (
            <>
              <Icon name="plus" /> Create the first lobby
            </>
          )}
        </button>
      }
    >
      {isNone
        ? 'Be the first to create a lobby. Other players will see it here.'
        : 'Try a different search, mode, game or match type.'}
    </EmptyState>
  );
}
