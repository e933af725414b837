/*
 * Builds the feeds of topics, Houses and shops, each with its own permission checks attached, so
 * that callers ask the feed and needn't know its kind. Topics are made once from the chat
 * channels, while House and shop feeds are made on first use and then cached. The checks are
 * functions that look at the House, shop or account when they are called, so a changed role counts
 * at once. Posts point to their feed object and are matched by identity, which is why a place must
 * keep the same one.
 */
import { CHAT_CHANNELS } from '#shared/chat/channels';
import { type FeedRef, sameFeed } from '#shared/feed/feed-refs';
import type { GameType } from '#shared/games/game-types';
import { hasStaffGrants } from '#shared/houses/house-members';
import type { ShopAction } from '#shared/permissions/action-labels';
import type { Account } from '../../accounts/account';
import type { Ground } from '../../core/family';
import { actionsOf, type House, mayDo } from '../../houses/house';
import { houseBook } from '../../houses/house-book';
import { effectiveActions, memberOf, type Shop } from '../../shops/shop';
import { shopBook } from '../../shops/shop-book';

type Allows = (account: Account) => boolean;

export interface Feed extends FeedRef {
  title: string;
  gameType: GameType | null;
  /**
   * Set only for the feed of a shop.
   */
  shop?: Shop;
  /** Whether the feed is in the viewer's list of feeds. */
  isListed: Allows;
  canRead: Allows;
  canPost: Allows;
  /** Whether the account may comment and react. */
  canJoin: Allows;
  canModerate: Allows;
  canPin: Allows;
}

const everybody = () => true;
/**
 * Binds shop and action first and leaves the account open, so that the result fits the permission
 * fields of a feed.
 */
const mayDoIn =
  (shop: Shop, action: ShopAction): Allows =>
  ({ player }) =>
    effectiveActions(shop, player.id).includes(action);

function houseFeed(house: House): Feed {
  const isMember: Allows = ({ player }) => house.members.has(player);
  const isStaff: Allows = ({ player }) => hasStaffGrants(actionsOf(house, player));
  return {
    kind: 'house',
    key: house.id,
    title: house.name,
    gameType: null,
    isListed: isMember,
    canRead: isMember,
    // Reads membersCanPost on each call, as the feed object is cached and outlives a change of
    // that setting. When it is off, only staff can post.
    canPost: (account) => (house.membersCanPost ? isMember(account) : isStaff(account)),
    canJoin: isMember,
    canModerate: ({ player }) => mayDo(house, player, 'feed.moderate'),
    canPin: ({ player }) => mayDo(house, player, 'feed.pin'),
  };
}

function shopFeed(shop: Shop): Feed {
  return {
    kind: 'shop',
    key: shop.id,
    title: shop.name,
    gameType: null,
    shop,
    // Everybody can read and join a shop's feed, but only followers and the shop's own members
    // have it in their list.
    isListed: ({ player }) => shop.followers.has(player) || memberOf(shop, player.id) !== null,
    canRead: everybody,
    canPost: mayDoIn(shop, 'feed.post'),
    canJoin: everybody,
    canModerate: mayDoIn(shop, 'feed.moderate'),
    canPin: mayDoIn(shop, 'feed.pin'),
  };
}

/** Caches `make`, so that the same shop or House always has the same feed object. */
function madeOnce<Place extends object>(make: (place: Place) => Feed): (place: Place) => Feed {
  // Keyed weakly, so the cache alone doesn't keep a removed House or shop in memory.
  const made = new WeakMap<Place, Feed>();
  return (place) => {
    const feed = made.get(place) ?? make(place);
    made.set(place, feed);
    return feed;
  };
}

/** All feeds and the permissions in each of them. */
export function feedTable({ use }: Ground) {
  const { shops } = use(shopBook);
  // The shops in whose name the account may post. Topics for shop staff need at least one.
  const postsFor = (account: Account) => shops.filter((shop) => mayDoIn(shop, 'feed.post')(account));
  const isAdmin: Allows = ({ role }) => role === 'admin';

  const topics = CHAT_CHANNELS.map(
    ({ slug, label, gameType, shopStaffOnly }): Feed => ({
      kind: 'topic',
      key: slug,
      title: label,
      gameType,
      isListed: everybody,
      canRead: everybody,
      canPost: shopStaffOnly ? (account) => postsFor(account).length > 0 : everybody,
      canJoin: everybody,
      canModerate: isAdmin,
      canPin: isAdmin,
    }),
  );
  const { all: allHouses } = use(houseBook);
  // Computed on every call, as Houses and shops can be added at any time.
  const feedOfHouse = madeOnce(houseFeed);
  const feedOfShop = madeOnce(shopFeed);
  const feeds = () => [...topics, ...allHouses().map(feedOfHouse), ...shops.map(feedOfShop)];

  return {
    feeds,
    // Goes through the freshly built list, so a House added a moment ago is found. An unknown feed
    // gives null.
    find: (ref: FeedRef) => feeds().find((feed) => sameFeed(feed, ref)) ?? null,
    // The id comes straight from a request body. A missing id, one of another type and a shop
    // where the account can't post all give null.
    shopOf: (account: Account, id: unknown) => postsFor(account).find((shop) => shop.id === id) ?? null,
  };
}
