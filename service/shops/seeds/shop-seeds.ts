/*
 * Describes the sample shops as data, from which `plantShop` builds the records. A seed names its
 * city, and `PLACES` supplies the state, postal code, time zone and position for it. Staff and
 * followers are keys of the cast, so a wrong name fails to compile. The directory tests rely on
 * these values, such as which shops share a city or have no position.
 */
import type { ShopStatus } from '#shared/api/my-shops';
import type { ShopRole } from '#shared/permissions/domains';
import type { ShopCategory } from '#shared/shops/shop-labels';
import type { Cast } from '../../players/players';
import type { BillingState } from './billing-states';
import type { Sign } from './draw-sign';

/**
 * The order of the keys matters for staff. `ninth-pip` has two people with the role OWNER, and
 * `juniper` is the primary one because that key comes first.
 */
type Staff = Partial<Record<keyof Cast, ShopRole>>;

/** A sample shop. Fields that are left out get common values. */
export interface ShopSeed {
  /**
   * Must be unique, since lookups take the first match. It also becomes part of the picture paths,
   * the e-mail address and the website, so it has to fit into a host name.
   */
  id: string;
  name: string;
  address: string;
  /**
   * The key itself is stored as the shop's city.
   */
  place: keyof typeof PLACES;
  /** The first one is the primary owner. */
  staff?: Staff;
  /** Invited to the staff by the primary owner, without an answer yet. */
  invited?: Staff;
  /**
   * APPROVED when left out.
   */
  status?: ShopStatus;
  /**
   * Counts as 'ready' when left out, so shops that should look unconnected have to say so.
   */
  billing?: BillingState;
  description?: string;
  /**
   * Without a list the shop gets Dice Throne and Other Board Games.
   */
  games?: string[];
  /**
   * Only board games when left out.
   */
  categories?: ShopCategory[];
  /**
   * Used for both the logo and the banner.
   */
  sign?: Sign;
  followers?: readonly (keyof Cast)[];
  /** Shops without an e-mail address can't be claimed. */
  hasNoEmail?: boolean;
  screenAllowance?: number;
}

/**
 * `as const` keeps the object read-only and its values literal, and its keys form the type of
 * `place`. Shops in one city share a single position, so they are equally far from anywhere.
 * Portland has none: its shops get no distance and no pin on the map.
 */
export const PLACES = {
  Chicago: {
    state: 'IL',
    zipCode: '60614',
    timezone: 'America/Chicago',
    location: { latitude: 41.92, longitude: -87.65 },
  },
  Milwaukee: {
    state: 'WI',
    zipCode: '53202',
    timezone: 'America/Chicago',
    location: { latitude: 43.04, longitude: -87.9 },
  },
  Denver: {
    state: 'CO',
    zipCode: '80205',
    timezone: 'America/Denver',
    location: { latitude: 39.76, longitude: -104.96 },
  },
  Portland: { state: 'OR', zipCode: '97214', timezone: 'America/Los_Angeles', location: null },
} as const;

/**
 * Two shops use this very array, while `crooked-lantern` spreads it into a list of its own.
 */
const CARDS = ['Magic: The Gathering', 'Disney Lorcana', 'Riftbound'];

/**
 * The planted shops keep this order. `dusty-meeple` and `no-dice` have no staff and so no primary
 * owner.
 */
export const SHOP_SEEDS: readonly ShopSeed[] = [
  {
    id: 'crooked-lantern',
    name: 'The Crooked Lantern',
    address: '212 Wick Street',
    place: 'Chicago',
    staff: { marlo: 'OWNER', juniper: 'MANAGER', lou: 'ASSISTANT' },
    invited: { pim: 'ASSISTANT' },
    description: 'Forty tables, one kettle, and soup on Sundays. Bring your own dice or borrow ours.',
    games: ['Dice Throne', ...CARDS],
    categories: ['board_games', 'trading_cards', 'cafe_food', 'event_space'],
    sign: 'lantern',
    followers: ['juniper', 'otto', 'pim', 'thistle', 'wren'],
    screenAllowance: 8,
  },
  {
    id: 'ninth-pip',
    name: 'The Ninth Pip',
    address: '9 Domino Lane',
    place: 'Milwaukee',
    staff: { juniper: 'OWNER', marlo: 'OWNER', otto: 'MANAGER' },
    description: 'A small shop for people who count in dice.',
    sign: 'pips',
    followers: ['saffron', 'wren', 'newt'],
  },
  {
    id: 'badger-and-bishop',
    name: 'Badger & Bishop',
    address: '77 Burrow Road',
    place: 'Denver',
    staff: { otto: 'OWNER', thistle: 'MANAGER', juniper: 'ASSISTANT' },
    games: ['Other Board Games', 'Warhammer 40,000'],
    categories: ['board_games', 'miniatures_wargaming', 'bar_pub'],
    sign: 'bishop',
    followers: ['basil'],
  },
  {
    id: 'fennel-and-fifth',
    name: 'Fennel & Fifth',
    address: '5 Fennel Street',
    place: 'Chicago',
    staff: { fern: 'OWNER' },
    invited: { juniper: 'MANAGER', newt: 'ASSISTANT' },
  },
  // One shop for each billing state, which only the primary owner can see.
  {
    id: 'paper-moon',
    name: 'Paper Moon Games',
    address: '31 Crescent Way',
    place: 'Chicago',
    staff: { marlo: 'OWNER' },
    billing: 'new',
  },
  {
    id: 'half-crown',
    name: 'Half Crown Hobbies',
    address: '8 Mint Row',
    place: 'Denver',
    staff: { marlo: 'OWNER' },
    billing: 'pending',
  },
  {
    id: 'salt-and-sleeve',
    name: 'Salt & Sleeve',
    address: '14 Harbor Street',
    place: 'Portland',
    staff: { marlo: 'OWNER' },
    billing: 'restricted',
    games: CARDS,
  },
  {
    id: 'third-draw',
    name: 'Third Draw',
    address: '3 Shuffle Court',
    place: 'Portland',
    staff: { marlo: 'OWNER' },
    billing: 'disconnected',
    games: CARDS,
  },
  {
    id: 'late-bid',
    name: 'The Late Bid',
    address: '59 Auction Alley',
    place: 'Chicago',
    staff: { marlo: 'OWNER' },
    billing: 'unpaid',
  },
  {
    id: 'corner-deck',
    name: 'The Corner Deck',
    address: '1 Last Street',
    place: 'Milwaukee',
    staff: { marlo: 'OWNER' },
    billing: 'unavailable',
  },
  // One shop for each status in the directory.
  {
    id: 'newts-nook',
    name: 'Newt’s Nook',
    address: '2 Pond Path',
    place: 'Chicago',
    staff: { newt: 'OWNER' },
    status: 'PENDING',
    billing: 'new',
  },
  {
    id: 'basement-of-legends',
    name: 'Basement of Legends',
    address: '66 Downstairs',
    place: 'Chicago',
    staff: { newt: 'OWNER' },
    status: 'REJECTED',
    billing: 'new',
  },
  {
    id: 'dusty-meeple',
    name: 'The Dusty Meeple',
    address: '40 Attic Avenue',
    place: 'Chicago',
    status: 'EMAIL_VERIFIED',
    billing: 'new',
  },
  {
    id: 'no-dice',
    name: 'No Dice',
    address: '13 Blank Street',
    place: 'Milwaukee',
    billing: 'new',
    hasNoEmail: true,
  },
];
