/*
 * Describes topics, houses and shops as one kind of feed, each with its own functions that answer
 * what an account may do. Callers get a feed from the list or by its reference and then ask those
 * functions. Topics and house feeds are built once at the start, whereas shop feeds are made when
 * first needed and then reused. The answers are worked out at the time of asking, from the current
 * members, followers and permissions.
 */
import { CHAT_CHANNELS } from '#shared/chat/channels';
import { type FeedRef, sameFeed } from '#shared/feed/feed-refs';
import type { GameType } from '#shared/games/game-types';
import type { ShopAction } from '#shared/permissions/action-labels';
import { PERMISSION_DOMAINS } from '#shared/permissions/domains';
import type { Account } from '../../accounts/account';
import type { Ground } from '../../core/family';
import { effectiveActions, memberOf, type Shop } from '../../shops/shop';
import { shopBook } from '../../shops/shop-book';
import { type House, houses } from '../houses';

type Allows = (account: Account) => boolean;

export interface Feed extends FeedRef {
  title: string;
  gameType: GameType | null;
  /**
   * Says nothing about reading: an unlisted feed can still be found by its reference.
   */
  shop?: Shop;
  /** Whether the viewer finds it among their feeds. */
  isListed: Allows;
  canPost: Allows;
  /** Comment and react. */
  canJoin: Allows;
  canModerate: Allows;
  canPin: Allows;
}

const everybody = () => true;
/**
 * Takes the shop and action first and the account later, so a change of staff counts from the next
 * question on.
 */
const mayDoIn =
  (shop: Shop, action: ShopAction): Allows =>
  ({ player }) =>
    effectiveActions(shop, player.id).includes(action);

function houseFeed({ id, name, members }: House): Feed {
  const isMember: Allows = ({ player }) => members.has(player);
  // Goes by the role's actions in the house domain; somebody who is no member has no role and gets
  // false.
  const hasGrant =
    (grant: 'feed.moderate' | 'feed.pin'): Allows =>
    ({ player }) => {
      const role = members.get(player);
      return role !== undefined && PERMISSION_DOMAINS.house.actions[role].includes(grant);
    };
  return {
    kind: 'house',
    key: id,
    title: name,
    gameType: null,
    isListed: isMember,
    canPost: isMember,
    canJoin: isMember,
    canModerate: hasGrant('feed.moderate'),
    canPin: hasGrant('feed.pin'),
  };
}

function shopFeed(shop: Shop): Feed {
  return {
    kind: 'shop',
    key: shop.id,
    title: shop.name,
    gameType: null,
    shop,
    // Staff find the feed without following the shop.
    isListed: ({ player }) => shop.followers.has(player) || memberOf(shop, player.id) !== null,
    canPost: mayDoIn(shop, 'feed.post'),
    canJoin: everybody,
    canModerate: mayDoIn(shop, 'feed.moderate'),
    canPin: mayDoIn(shop, 'feed.pin'),
  };
}

/** Every feed there is, and who may do what in it. All of them can be read by everybody. */
export function feedTable({ use }: Ground) {
  const { shops } = use(shopBook);
  // The shops in whose name the account may post; it also decides who may post in topics for shop
  // staff.
  const postsFor = (account: Account) => shops.filter((shop) => mayDoIn(shop, 'feed.post')(account));
  const isAdmin: Allows = ({ role }) => role === 'admin';

  const topics = CHAT_CHANNELS.map(
    ({ slug, label, gameType, shopStaffOnly }): Feed => ({
      kind: 'topic',
      key: slug,
      title: label,
      gameType,
      isListed: everybody,
      canPost: shopStaffOnly ? (account) => postsFor(account).length > 0 : everybody,
      canJoin: everybody,
      canModerate: isAdmin,
      canPin: isAdmin,
    }),
  );
  // The list of houses is read once here, but membership is looked up in the live map of each
  // house.
  const houseFeeds = use(houses).all.map(houseFeed);
  const shopFeeds = new Map<Shop, Feed>();

  /** Shops come in later, too. */
  function feedOf(shop: Shop): Feed {
    // Reuses the stored feed, so a shop keeps the same object from call to call.
    const feed = shopFeeds.get(shop) ?? shopFeed(shop);
    shopFeeds.set(shop, feed);
    return feed;
  }
  // Goes through the shops anew on each call, which is how later ones get in.
  const feeds = () => [...topics, ...houseFeeds, ...shops.map(feedOf)];

  return {
    feeds,
    // Gives null for a reference that matches no feed.
    find: (ref: FeedRef) => feeds().find((feed) => sameFeed(feed, ref)) ?? null,
    // An unknown id and a shop where the account may not post both give null, so a caller can't
    // tell them apart.
    shopOf: (account: Account, id: unknown) => postsFor(account).find((shop) => shop.id === id) ?? null,
  };
}
