/*
 * Renders the Houses tab of the social hub from three sources: the House store for the player's
 * own Houses and the community counts, the social summary for news and events, and the LFG store
 * for open listings. Mounting the tab starts both House loads, and the panels then fill in
 * separately as their data arrives. The `game` filter narrows the player's Houses and is carried
 * into the browse links, but leaves news, listings and events as they are. Panels with nothing to
 * show mostly disappear, while "Your Houses" stays and explains why it is empty.
 */
import { type ReactNode, useEffect } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { HouseStats, MyHouse } from '#shared/api/houses';
import type { GameType } from '#shared/games/game-types';
import { houseGames } from '#shared/houses/house-games';
import { formatRelativeShort } from '#shared/lib/dates';
import { groupDigits } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { houseRoute } from '#shared/links/place-routes';
import { GAME_SHORT_NAMES } from '../../content/games/game-names';
import { resolveMediaUrl } from '../../core/api/media-url';
import { BannerEffectCanvas } from '../../core/kit/banner/banner-effect-canvas';
import { GoButton } from '../../core/kit/buttons/go-button';
import { ListRow } from '../../core/kit/cards/list-row';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Icon } from '../../core/kit/icons/icon';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { Skeleton } from '../../core/kit/notices/skeleton';
import { StatTile } from '../../core/kit/tiles/stat-tile';
import { HouseRolePill } from '../../houses/display/house-badges';
import { HouseCard } from '../../houses/display/house-card';
import { useHouseStore } from '../../houses/house-store';
import { useLfgStore } from '../../players/lfg-store';
import { UpcomingEventsRail, upcomingEventLink } from '../../social/feeds/rails/upcoming-events-rail';
import { SocialPanel } from '../../social/social-panel';
import { socialHref } from '../../social/social-routes';
import { useSocialSummary } from '../social-summary';
import { HouseInvitesPanel } from './house-invites-panel';
import { type HouseNews, houseActivityItems, latestHousePostItems } from './house-news';
import './houses-tab.css';

/**
 * Upper limit, not a fixed count: with 5 popular games, 5 buttons appear. The order is the one in
 * which `popularGames` arrives.
 */
const POPULAR_GAMES_SHOWN = 8;
const LISTINGS_SHOWN = 4;
/**
 * Given to the events rail as its `most`. In that rail, only events of kind `house` get a link,
 * and for the others `linkOf` returns null.
 */
const EVENTS_SHOWN = 4;

interface HousesTabProps {
  /** Only show Houses that play this game. Null for all. */
  game: GameType | null;
}

/**
 * Null leaves the query out, giving `/social/houses/browse`. With `MTG` the result is
 * `/social/houses/browse?game=MTG`, so the browse page opens with the same filter as this tab.
 */
const browsePath = (game: GameType | null) => `/social/houses/browse${game ? `?game=${game}` : ''}`;

/** The player's Houses, with links to find and found others. */
export function HousesTab({ game }: HousesTabProps) {
  // Null until the summary has loaded, which is why its fields are read below with `?.` and the
  // helpers must accept undefined.
  const summary = useSocialSummary();
  const mine = useHouseStore((store) => store.mine);
  const stats = useHouseStore((store) => store.stats);
  // Covers the player's own Houses only. If the community counts don't load, no message appears
  // here, and their section is simply left out while `stats` is empty.
  const error = useHouseStore((store) => store.errors.mine);
  // Also the retry action of the failed state. `void` marks the promise as deliberately not
  // awaited, since the outcome is read from the store.
  const loadMine = () => void useHouseStore.getState().loadMine();
  // The actions are taken from `getState()` instead of a selector, so the effect depends on
  // nothing from the render and can keep an empty dependency list. Changing `game` therefore loads
  // nothing again, because filtering happens on the Houses already in the store.
  useEffect(() => {
    void useHouseStore.getState().loadMine();
    void useHouseStore.getState().loadStats();
  }, []);

  // Null and an empty array mean different things here. Without `?? null`, a missing list would
  // become undefined, while `LoadedList` is given null for "not loaded yet" and `[]` for "loaded,
  // but none". Entries with a status other than `ACTIVE` don't count as the player's Houses in
  // this tab.
  const members = mine?.filter(({ myStatus }) => myStatus === 'ACTIVE') ?? null;
  // Kept apart from `members` so that the empty text can tell two cases apart. With 3 active
  // Houses of which none plays the chosen game, `shown` is empty but `members.length` is 3, so the
  // text blames the filter. With no active Houses it says that none were joined. The number in the
  // panel title is the filtered one.
  const shown = members?.filter((house) => !game || houseGames(house).includes(game)) ?? null;
  return (
    <div className="qlmr-houses-tab">
      <HouseInvitesPanel />
      <section className="qlmr-banner" data-variant="community" aria-label="Community Houses">
        <BannerEffectCanvas variant="community" />
        <p className="qlmr-banner__eyebrow">Community</p>
        <h2 className="qlmr-banner__title">
          COMMUNITY <span className="qlmr-banner__accent">HOUSES</span>
        </h2>
        <p className="qlmr-banner__sub">
          Find your people. Build your crew. Join a House, organize events and play more of the games you
          love.
        </p>
        <div className="qlmr-banner__actions">
          <GoButton className="qlmr-btn qlmr-btn--primary" to="/social/houses/new">
            + Create House
          </GoButton>
          <GoButton className="qlmr-btn" to={browsePath(game)}>
            Browse Houses
          </GoButton>
        </div>
      </section>
      {stats && <CommunityStats stats={stats} />}
      <div className="qlmr-houses-tab__columns">
        <div>
          <SocialPanel
            title={shown?.length ? `Your Houses · ${shown.length}` : 'Your Houses'}
            actions={<MoreLink to={browsePath(game)}>Browse all →</MoreLink>}
          >
            <LoadedList
              items={shown}
              hasFailed={error !== undefined}
              loading={
                <Skeleton count={2} height="13rem" className="qlmr-grid" label="Loading your Houses…" />
              }
              failed={<FailedState onRetry={loadMine}>{error}</FailedState>}
              empty={
                <EmptyState>
                  {members?.length
                    ? 'None of your Houses play that game.'
                    : "You haven't joined any Houses yet."}
                </EmptyState>
              }
            >
              {(houses) => (
                <ul className="qlmr-grid">
                  {houses.map((house) => (
                    <YourHouseCard key={house.id} house={house} />
                  ))}
                </ul>
              )}
            </LoadedList>
          </SocialPanel>
          <HouseActivityList
            title="Latest from your Houses"
            items={latestHousePostItems(summary?.latestFromYourHouses)}
          />
        </div>
        <div>
          <LookingForGame />
          <HouseActivityList
            title="Recent House activity"
            items={houseActivityItems(summary?.recentHouseActivity)}
          />
          <UpcomingEventsRail
            title="Upcoming events"
            events={summary?.upcomingEvents}
            most={EVENTS_SHOWN}
            linkOf={(event) => (event.kind === 'house' ? upcomingEventLink(event) : null)}
          />
        </div>
      </div>
    </div>
  );
}

/**
 * Small link button shared by the panel headers and the foot of the House cards.
 */
function MoreLink({ to, children }: { to: string; children: ReactNode }) {
  return (
    <GoButton className="qlmr-btn qlmr-btn--sm" to={to}>
      {children}
    </GoButton>
  );
}

/**
 * `as const` keeps the names as literal types. That lets `stats[name]` below be checked against
 * `HouseStats`, so a misspelled name fails to compile.
 */
const STATS = [
  { name: 'housesActive', label: 'Houses active', icon: 'shield' },
  { name: 'members', label: 'Members', icon: 'users' },
  { name: 'eventsThisMonth', label: 'Events this month', icon: 'calendar' },
] as const;

/**
 * Shows a tile for each known count and a row of popular games. The game buttons lead to the
 * browse page filtered by that game, regardless of the filter on this tab. Without popular games
 * the whole section goes, heading included.
 */
function CommunityStats({ stats }: { stats: HouseStats }) {
  const popular = stats.popularGames.slice(0, POPULAR_GAMES_SHOWN);
  return (
    <>
      <div className="qlmr-statrow">
        {STATS.map(({ name, label, icon }) => {
          // A count may be missing, and then its tile is left out. The comparison is with
          // undefined, not for truthiness, so a count of 0 still gets a tile.
          const value = stats[name];
          return (
            value !== undefined && (
              <StatTile key={name} icon={<Icon name={icon} />} label={label} value={groupDigits(value)} />
            )
          );
        })}
      </div>
      {popular.length > 0 && (
        <section className="qlmr-houses-tab__popular" aria-labelledby="popular-house-games">
          <h3 id="popular-house-games">Popular games in Houses</h3>
          {popular.map(({ gameType, houses }) => (
            <GoButton
              key={gameType}
              className="qlmr-btn"
              to={browsePath(gameType)}
              title={`${GAME_SHORT_NAMES[gameType]} · ${countText(houses, 'House')}`}
            >
              <GameGlyph gameType={gameType} layout="row" />
            </GoButton>
          ))}
        </section>
      )}
    </>
  );
}

/**
 * Adds the player's role and the member count to the common House card. The card is opened through
 * the button in its foot.
 */
function YourHouseCard({ house }: { house: MyHouse }) {
  const { id, myRole, memberCount } = house;
  return (
    <HouseCard
      house={house}
      meta={
        <>
          <HouseRolePill role={myRole} />
          {countText(memberCount, 'member')}
        </>
      }
      foot={<MoreLink to={houseRoute(id)}>Open</MoreLink>}
    />
  );
}

/**
 * Draws both news panels. `key`, `houseId` and `at` are taken out first, and whatever else an item
 * holds is spread onto `ListRow`, so a field added to `HouseNews` also becomes a prop there. `to`
 * and `right` come after the spread and win over fields of the same name.
 */
function HouseActivityList({ title, items }: { title: string; items: readonly HouseNews[] }) {
  // Returning null removes the panel with its title, so no empty box stands in the column while
  // the summary is loading or has no news.
  if (items.length === 0) return null;
  return (
    <SocialPanel title={title} padding="none">
      {items.map(({ key, houseId, at, ...item }) => (
        <ListRow key={key} {...item} to={houseRoute(houseId)} right={formatRelativeShort(at)} />
      ))}
    </SocialPanel>
  );
}

/**
 * Previews the newest listings in the LFG store. It only reads them and starts no load itself.
 * Message and mode are joined after dropping empty ones, so a listing without a mode shows its
 * message with no trailing dot.
 */
function LookingForGame() {
  const listings = useLfgStore((store) => store.listings);
  if (listings.length === 0) return null;
  // `toSorted` returns a new array, whereas `sort` would reorder the store's own array during a
  // render. Sorting has to come before the cut: creation times 100, 300, 200, 500, 400 give 500,
  // 400, 300, 200, while cutting first would lose the 400.
  const newest = listings.toSorted((a, b) => b.createdAt - a.createdAt).slice(0, LISTINGS_SHOWN);
  return (
    <SocialPanel
      title="Looking for Game"
      padding="none"
      actions={<MoreLink to={socialHref({ tab: 'lfg' })}>View all →</MoreLink>}
    >
      {newest.map(({ id, avatarUrl, displayName, message, mode, createdAt }) => (
        <ListRow
          key={id}
          thumb={resolveMediaUrl(avatarUrl)}
          title={displayPlayerName(displayName)}
          meta={[message, mode].filter(Boolean).join(' · ')}
          right={formatRelativeShort(createdAt)}
        />
      ))}
    </SocialPanel>
  );
}
