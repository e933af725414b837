/*
 * Searches for Houses by text, game and other filters and lets the player join them. Every control
 * changes the one `filters` state through `change`; an effect then has the House store load the
 * matching page, and the page renders what the store holds. Joining goes through `startJoining`,
 * which either asks for an invite code first or calls `join` directly. After a successful join
 * both the player's own Houses and the current search are loaded again, and `joined` keeps the
 * answer for the card.
 */
import { useEffect, useRef, useState } from 'react';
import { useSearchParams } from 'react-router';
import type { HouseRow, JoinAnswer } from '#shared/api/houses';
import { toggleInList } from '#shared/lib/lists';
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { GameTilePicker } from '../../content/games/rails/game-tile-picker';
import { useTask } from '../../core/async/use-task';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { TurnButton } from '../../core/kit/buttons/turn-button';
import { SearchField } from '../../core/kit/fields/search-field';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { parseGameTypeParam } from '../../social/social-routes';
import { BackToHouses } from '../display/back-to-houses';
import { houseMembershipState } from '../display/house-facts';
import { joinHouse } from '../house-requests';
import { useHouseStore } from '../house-store';
import { FoundHouseCard } from './found-house-card';
import {
  DEFAULT_HOUSE_BROWSE_FILTERS,
  HOUSE_SORT_OPTIONS,
  type HouseFilters,
  shownRange,
} from './house-search';
import { InviteCodeDialog } from './invite-code-dialog';
import './browse-houses.css';

/** The delay after the last key press. */
const SEARCH_DELAY_MS = 250;

interface FilterChip {
  label: string;
  isOn: (filters: HouseFilters) => boolean;
  /**
   * Returns just the filters to change. They are merged into the current ones by `change`.
   */
  press: (filters: HouseFilters) => Partial<HouseFilters>;
}

/**
 * What "All" resets. It includes the games, which are chosen with the tiles and not with a chip,
 * but leaves the search text and the sorting alone.
 */
const NO_CHIPS = { type: null, recruiting: false, playstyle: null, games: [] } as const;

/** A chip that sets a filter to this value, or removes it if it is already set. */
function chipFor<Name extends 'type' | 'playstyle'>(
  label: string,
  name: Name,
  value: HouseFilters[Name],
): FilterChip {
  return {
    label,
    // Chips for the same filter exclude each other, since the filter holds one value: pressing
    // "Local" while "Online" is set changes the type from ONLINE to LOCAL. Pressing "Local" again
    // sets it to null.
    isOn: (filters) => filters[name] === value,
    press: (filters) => ({ [name]: filters[name] === value ? null : value }),
  };
}

const CHIPS: readonly FilterChip[] = [
  {
    label: 'All',
    // Has to check the same four filters that `NO_CHIPS` resets. Otherwise the chip wouldn't light
    // up after being pressed, or would do so while a filter is still set.
    isOn: ({ type, recruiting, playstyle, games }) =>
      !type && !recruiting && !playstyle && games.length === 0,
    press: () => NO_CHIPS,
  },
  chipFor('Online', 'type', 'ONLINE'),
  chipFor('Local', 'type', 'LOCAL'),
  {
    label: 'Recruiting',
    isOn: ({ recruiting }) => recruiting,
    press: ({ recruiting }) => ({ recruiting: !recruiting }),
  },
  chipFor('Casual', 'playstyle', 'CASUAL'),
  chipFor('Competitive', 'playstyle', 'COMPETITIVE'),
];

/** The page to search for Houses and join them. */
export function BrowseHousesPage() {
  const asked = parseGameTypeParam(useSearchParams()[0].get('game'));
  // The address is used for the first render only. Later changes of the filters aren't written
  // back to it, and a changed address doesn't alter them.
  const [filters, setFilters] = useState<HouseFilters>({
    ...DEFAULT_HOUSE_BROWSE_FILTERS,
    games: asked ? [asked] : [],
  });
  const browse = useHouseStore((store) => store.browse);
  const browseTotal = useHouseStore((store) => store.browseTotal);
  const mine = useHouseStore((store) => store.mine);
  // If a list is already on the page, a failed search is reported above it and the list stays.
  // Without a list the error takes its place, together with a button to retry. An error from
  // joining goes before both.
  const errors = useHouseStore((store) => store.errors);
  /** House id → the result of joining it on this page. */
  const [joined, setJoined] = useState<Readonly<Record<string, JoinAnswer['status']>>>({});
  // The House whose invite code is being asked for, or null while the dialog is closed.
  const [asksCode, setAsksCode] = useState<HouseRow | null>(null);
  const { isBusy, error, setError, run } = useTask('Failed to join house');

  // The latest filters, readable from callbacks that were created in an earlier render. Joining
  // takes a while, and the player may change a filter meanwhile; reloading with the filters from
  // the time of the click would bring back the old results.
  const wanted = useRef(filters);
  const search = () => useHouseStore.getState().loadBrowse(wanted.current);
  useEffect(() => {
    // Must be compared before the ref is updated in the next line. At the first run both are the
    // same object, so the page loads without the delay.
    const isTyping = filters.q !== wanted.current.q;
    wanted.current = filters;
    // Typing "owl" within the delay leads to one search, because each letter clears the timer of
    // the one before. A filter pressed during the delay clears it too and searches at once, with
    // the typed text, as the text is already part of `filters`.
    const timer = setTimeout(
      () => void useHouseStore.getState().loadBrowse(filters),
      isTyping ? SEARCH_DELAY_MS : 0,
    );
    // Stops a search that is still waiting, also when the page is left. A request that has already
    // started goes on.
    return () => clearTimeout(timer);
  }, [filters]);
  useEffect(() => void useHouseStore.getState().loadMine(), []);

  const change = (changes: Partial<HouseFilters>) => {
    setError(null);
    // Any change leads back to the first page, since the old page number may not exist in the new
    // results. `changes` comes last so that the pager can set the page itself: on page 2, "Next"
    // gives 3, while "Recruiting" gives 0.
    setFilters({ ...filters, page: 0, ...changes });
  };

  const join = ({ id }: HouseRow, code?: string) =>
    run(async () => {
      // If this throws, the steps below are skipped. The dialog therefore stays open, shows the
      // error and lets the player try another code.
      const status = await joinHouse(id, code);
      // Builds on the latest value instead of the one from the time of the click, so that an
      // earlier result isn't lost.
      setJoined((now) => ({ ...now, [id]: status }));
      // Closes the dialog before the reloads, so the player doesn't have to wait for them.
      setAsksCode(null);
      // Waiting for both keeps the task running until the lists are up to date.
      await Promise.all([useHouseStore.getState().loadMine(), search()]);
    });
  const startJoining = (house: HouseRow) => {
    // The dialog shows the same error as the page, so an old one would otherwise appear in it
    // before a code has been entered.
    setError(null);
    if (houseMembershipState(house).needsCode) setAsksCode(house);
    else void join(house);
  };

  // A list that isn't loaded yet counts as 0 Houses. For page 0 with 24 of 60 Houses this gives
  // "1–24 of 60" and allows "Next".
  const range = shownRange(filters.page, browse?.length ?? 0, browseTotal);
  return (
    <div className="qlmr-page" data-pillar="community">
      <BackToHouses />
      <PageBanner
        pillar="community"
        eyebrow="Community"
        title={
          <>
            BROWSE <span className="qlmr-banner__accent">HOUSES</span>
          </>
        }
        subtitle="Find your people. Join a House, meet new players and be part of an active tabletop community."
      />
      <Panel padding="sm" contentClassName="qlmr-houses__bar">
        <SearchField
          label="Search Houses"
          placeholder="Search Houses by name or tag…"
          value={filters.q}
          onChange={(q) => change({ q })}
        />
        <label className="qlmr-houses__sort">
          Sort
          <select
            aria-label="Sort Houses"
            value={filters.sort}
            onChange={({ target }) => {
              // The select reports a plain string. Looking it up in the options yields a value of
              // the right type, and an unknown one is ignored.
              const chosen = HOUSE_SORT_OPTIONS.find(({ value }) => value === target.value);
              if (chosen) change({ sort: chosen.value });
            }}
          >
            {HOUSE_SORT_OPTIONS.map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </select>
        </label>
        <fieldset className="qlmr-houses__chips" aria-label="House filters">
          {CHIPS.map(({ label, isOn, press }) => (
            <button
              key={label}
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              aria-pressed={isOn(filters)}
              onClick={() => change(press(filters))}
            >
              {label}
            </button>
          ))}
        </fieldset>
      </Panel>
      <section aria-label="Filter by game">
        <GameTilePicker
          games={ONLINE_GAME_TYPES}
          activeGames={filters.games}
          isAvailable={() => true}
          onSelect={(game) => change({ games: toggleInList(filters.games, game) })}
        />
      </section>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error || (browse && errors.browse) || errors.mine || null}
      </FormMessage>
      <LoadedList
        items={browse}
        hasFailed={Boolean(errors.browse)}
        loading={
          <Skeleton
            count={6}
            height="16rem"
            className="qlmr-grid qlmr-houses__grid"
            label="Loading Houses…"
          />
        }
        failed={<FailedState onRetry={search}>{errors.browse}</FailedState>}
        empty={<EmptyState>No Houses found. Try adjusting your filters.</EmptyState>}
      >
        {(houses) => (
          <ul className="qlmr-grid qlmr-houses__grid">
            {houses.map((house) => (
              <FoundHouseCard
                key={house.id}
                house={house}
                mine={mine?.find(({ id }) => id === house.id)}
                joined={joined[house.id]}
                isBusy={isBusy}
                onJoin={() => startJoining(house)}
              />
            ))}
          </ul>
        )}
      </LoadedList>
      <nav className="qlmr-houses__pager" aria-label="Pages">
        <span role="status">{range.text}</span>
        <TurnButton
          className="qlmr-btn qlmr-btn--sm"
          isAtEnd={filters.page === 0}
          onTurn={() => change({ page: filters.page - 1 })}
        >
          Previous
        </TurnButton>
        <TurnButton
          className="qlmr-btn qlmr-btn--sm"
          isAtEnd={!range.hasMore}
          onTurn={() => change({ page: filters.page + 1 })}
        >
          Next
        </TurnButton>
      </nav>
      {asksCode && (
        <InviteCodeDialog
          isBusy={isBusy}
          error={error}
          onConfirm={(code) => void join(asksCode, code)}
          onClose={() => setAsksCode(null)}
        />
      )}
    </div>
  );
}
