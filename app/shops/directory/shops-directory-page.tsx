/*
 * Renders the shop directory: search, filters and a layout switch above the cards, with a map if
 * chosen. The typed text and the chosen filters are merged into one filter set; together with the
 * origin and the page it forms the key of the list request, so changing any of them asks for a new
 * answer. The origin is the device's position if known, otherwise the centre of the player's home
 * area. Follow changes are kept beside the loaded shops and laid over them on rendering, so the
 * answer itself stays as it was loaded.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { storedValue } from '#modules/kit/device/stored-value';
import type { ShopRecord } from '#shared/api/shops';
import { countText } from '#shared/lib/texts';
import { shopRoute } from '#shared/links/place-routes';
import { DEFAULT_SHOP_CATEGORY } from '#shared/shops/event-map';
import { SHOP_SUBMIT_GAME_OPTIONS } from '#shared/shops/shop-games';
import { SHOP_SUBMIT_CATEGORY_OPTIONS } from '#shared/shops/shop-labels';
import { isUsZip } from '#shared/shops/us-zip';
import { useAnswer } from '../../core/async/use-answer';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { SearchField } from '../../core/kit/fields/search-field';
import { FilterToolbar } from '../../core/kit/filters/filter-toolbar';
import { Panel } from '../../core/kit/layout/panel';
import { FailedState } from '../../core/kit/notices/failed-state';
import { FormMessage } from '../../core/kit/notices/form-message';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { useAuthStore } from '../../core/session/auth-store';
import { useMapsEnabled } from '../use-maps-enabled';
import { useSearchText } from '../use-search-text';
import { useStateOf } from '../use-state-of';
import { LocateButton } from './locate-button';
import { MapPanel } from './map-panel';
import { Pager } from './pager';
import { ShopCardList, ShopsEmptyState } from './shop-cards';
import { findShopPins, findShops, followShop, NO_SHOP_FILTERS, type ShopFilters } from './shop-requests';
import { useAreaCenter } from './use-area-center';
import { usePosition } from './use-position';
import { ZipSortChip } from './zip-sort-chip';
import './shops-directory.css';

type Layout = 'grid' | 'list' | 'map';

/** The map layout isn't stored: it is slow to load and requires a category. */
const storedLayout = storedValue<Layout>('device', 'qlmr.shops.layout', {
  // Any text but "list" reads as the grid, so even a stored "map" would not open the map.
  parse: (text) => (text === 'list' ? 'list' : 'grid'),
  format: (layout) => layout,
});

const LAYOUTS = [
  { value: 'grid', label: 'Grid' },
  { value: 'list', label: 'List' },
  { value: 'map', label: 'Map' },
] as const;

/** A constant, because `MapPanel` posts every new array to the map. */
const NO_PINS: readonly unknown[] = [];

/** The directory of all shops, sorted by distance if the player's location is known. */
export function ShopsDirectoryPage() {
  const navigate = useNavigate();
  const signedIn = useAuthStore((store) => store.isAuthenticated);
  const hasMaps = useMapsEnabled();
  // The reader itself is passed, so storage is read for the initial state and not on every render.
  const [layout, setLayout] = useState<Layout>(storedLayout.read);
  const search = useSearchText();
  const [chosen, setChosen] = useState<ShopFilters>(NO_SHOP_FILTERS);
  const position = usePosition();

  const sought = search.sought.trim();
  // Text that passes the ZIP check goes into `zip` and leaves `q` empty; other text goes into `q`.
  // So "60614" is searched as a ZIP code and "dice" as a query.
  const filters = { ...chosen, ...(isUsZip(sought) ? { zip: sought } : { q: sought }) };
  // The text in the field is checked besides the sought one, which follows only after a pause in
  // typing. The home area thus gives way as soon as a full ZIP code is typed.
  const isNearElsewhere = position.coords !== null || filters.zip !== '' || isUsZip(search.text.trim());
  const area = useAreaCenter(isNearElsewhere);
  // A known position stays the origin during a ZIP search too, whereas the home area is skipped
  // then.
  const origin = position.coords ?? area.center;

  // A new search starts on page 1.
  const [page, setPage] = useStateOf<number>(JSON.stringify([filters, origin]), 1);
  // The key is a string because `filters` is a new object on every render; the text changes only
  // when a value does.
  const found = useAnswer(JSON.stringify([filters, origin, page]), (signal) =>
    findShops(filters, origin, page, signal),
  );
  // The key leaves out the page and the origin, because the pins stand for all results: turning a
  // page doesn't need new ones. Outside the map layout it is null, as no pins are shown there.
  const pins = useAnswer(
    layout === 'map' ? JSON.stringify(filters) : null,
    (signal) => findShopPins(filters, signal),
    {
      keepsLast: true,
    },
  );
  const follows = useFollows(found.answer);

  // Comparing the texts relies on equal property order. It holds because `chosen` starts as
  // `NO_SHOP_FILTERS`, and spreading new values over existing properties keeps their places. The
  // position counts as a filter too, so that it can be cleared with the others.
  const isFiltered = JSON.stringify(filters) !== JSON.stringify(NO_SHOP_FILTERS) || position.coords !== null;
  // Builds on `chosen` as of this render, so changes that belong together have to be passed in one
  // call.
  const change = (changes: Partial<typeof chosen>) => setChosen({ ...chosen, ...changes });
  const submit = () => navigate('/local-shops/submit');

  // Resets everything that shapes a search: the text, the filters, the position and the home area.
  // Without the last one the results would still be sorted around the player's ZIP code. Nothing
  // undoes the dismissal while the page stays mounted.
  function clear() {
    search.clear();
    setChosen(NO_SHOP_FILTERS);
    position.forget();
    area.dismiss();
  }
  function show(next: Layout) {
    // The default category stays chosen after the map is left, and then filters the grid and the
    // list as well.
    if (next === 'map' && chosen.categories.length === 0) change({ categories: [DEFAULT_SHOP_CATEGORY] });
    if (next !== 'map') storedLayout.write(next);
    setLayout(next);
  }

  // `shops` is null as long as there is no answer, while an empty array means that nothing was
  // found. With the total at 0, no count is shown in the toolbar.
  const { shops = null, total = 0, pageSize = 20 } = found.answer ?? {};
  return (
    <div className="qlmr-page" data-pillar="colosseum">
      <PageBanner
        pillar="colosseum"
        eyebrow="The Colosseum"
        title={
          <>
            LOCAL <span className="qlmr-banner__accent">SHOPS</span>
          </>
        }
        subtitle="Find game stores near you. Browse events and see what’s open right now."
        actions={
          <button type="button" className="qlmr-btn" onClick={submit}>
            Submit your shop
          </button>
        }
      />
      <Panel padding="sm">
        <FilterToolbar
          searchSlot={
            <div className="qlmr-shops__search">
              <SearchField
                label="Search shops by name, city, or zip"
                placeholder="Search by name, city, or zip…"
                value={search.text}
                onChange={search.setText}
              />
              <LocateButton position={position} />
            </div>
          }
          sortSlot={
            <SegmentedControl
              options={LAYOUTS.filter(({ value }) => hasMaps || value !== 'map')}
              value={layout}
              onChange={show}
              size="lg"
            />
          }
          filters={[
            {
              spec: {
                id: 'game',
                label: 'Game',
                kind: 'enum',
                single: true,
                otherwise: '',
                values: [{ value: '', label: 'All games' }, ...SHOP_SUBMIT_GAME_OPTIONS],
              },
              state: { selected: chosen.game ? [chosen.game] : [] },
            },
            {
              spec: {
                id: 'categories',
                label: 'In the store',
                kind: 'enum',
                values: SHOP_SUBMIT_CATEGORY_OPTIONS,
              },
              state: { selected: chosen.categories },
            },
          ]}
          onEnumChange={(id, selected) =>
            change(id === 'game' ? { game: selected[0] || null } : { categories: selected })
          }
          onRangeChange={() => {}}
          trailingSlot={
            <div className="qlmr-shops__more">
              <button
                type="button"
                className="qlmr-btn qlmr-btn--sm"
                aria-pressed={chosen.isOpen}
                onClick={() => change({ isOpen: !chosen.isOpen })}
              >
                Open now
              </button>
              <button
                type="button"
                className="qlmr-btn qlmr-btn--sm"
                aria-pressed={chosen.hasEvents}
                onClick={() => change({ hasEvents: !chosen.hasEvents })}
              >
                Has upcoming events
              </button>
              <span aria-live="polite">{total > 0 && `${countText(total, 'store')} found`}</span>
            </div>
          }
          showClear={isFiltered}
          onClear={clear}
        />
      </Panel>
      {position.status === 'error' && <FormMessage tone="error">Couldn’t get your location.</FormMessage>}
      {area.center && <ZipSortChip onClear={area.dismiss} />}
      <LoadedList
        items={shops}
        hasFailed={found.hasFailed}
        loading={<Skeleton count={8} height="8rem" className="qlmr-shops__cards" label="Loading shops…" />}
        failed={
          <FailedState onRetry={found.retry} retryLabel="Retry">
            Something went wrong loading shops.
          </FailedState>
        }
        empty={<ShopsEmptyState isFiltered={isFiltered} onClearFilters={clear} onSubmitShop={submit} />}
      >
        {(items) => (
          <>
            {layout === 'map' && (
              <MapPanel
                pins={pins.answer?.pins ?? NO_PINS}
                unmapped={pins.answer?.unmapped ?? 0}
                userLocation={position.coords}
                areaCenter={area.center}
                onSelect={showCard}
              />
            )}
            <ShopCardList
              shops={items.map(follows.apply)}
              variant={layout === 'list' ? 'row' : 'wide'}
              signedIn={signedIn}
              onOpen={(id) => navigate(shopRoute(id))}
              onToggleFavorite={(id) => follows.toggle(items.find((shop) => shop.id === id))}
              onSignIn={() => navigate('/')}
            />
            <Pager page={page} pageCount={Math.ceil(total / Math.max(1, pageSize))} onChange={setPage} />
          </>
        )}
      </LoadedList>
    </div>
  );
}

/** Scrolls to the card of the shop selected on the map, if it is on the current page: the map shows all results. */
function showCard(shopId: string): void {
  // The id is escaped because a quote or a backslash in it would otherwise end or change the
  // selector.
  document
    .querySelector(`[data-shop-card="${CSS.escape(shopId)}"]`)
    ?.scrollIntoView({ behavior: 'smooth', block: 'center' });
}

/**
 * With no entry for a shop, the value it was loaded with applies.
 */
const NO_FOLLOWS: Readonly<Record<string, boolean>> = {};

/** Follows and unfollows since `list` was loaded. Applied optimistically, and reverted if the request fails. */
function useFollows(list: object | null) {
  const [changed, setChanged] = useStateOf(list, NO_FOLLOWS);
  // A recorded false has to win over a loaded true, so only a missing entry falls back to the
  // loaded value.
  const followsNow = (shop: ShopRecord) => changed[shop.id] ?? shop.viewerFavorited;

  return {
    apply(shop: ShopRecord): ShopRecord {
      const viewerFavorited = followsNow(shop);
      // The difference from the loaded state is -1, 0 or 1, so rendering repeatedly never counts a
      // follow twice. A shop loaded as not followed with 12 followers shows 13 after following (1
      // - 0), and 12 again after unfollowing (0 - 0).
      const more = Number(viewerFavorited) - Number(shop.viewerFavorited);
      return { ...shop, viewerFavorited, favoriteCount: shop.favoriteCount + more };
    },
    toggle(shop: ShopRecord | undefined) {
      // The page looks the shop up by id among the loaded items, which may find none.
      if (!shop) return;
      const { id } = shop;
      // Derived from the recorded change first, because the page passes the shop as loaded, not
      // the copy made by `apply`. A second press therefore undoes the first.
      const wanted = !followsNow(shop);
      setChanged((now) => ({ ...now, [id]: wanted }));
      // Only the entry of this shop is set back, on top of the latest changes, so follows of other
      // shops made during the request are kept.
      followShop(id, wanted).catch(() => setChanged((now) => ({ ...now, [id]: !wanted })));
    },
  };
}
