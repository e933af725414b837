/*
 * Holds sample shops with their staff, and sample events that point to those shops by id. It is
 * plain data without logic: days are relative and times are local to the shop, so the code that
 * reads the seeds has to turn them into real dates using the shop's time zone.
 */
import type { ShopRole } from '#shared/permissions/domains';
import type { Cast } from '../players/players';
import type { Shop } from './shop';

/** A shop and who works there. The first of its owners is the primary one. */
interface ShopSeed extends Pick<Shop, 'id' | 'name' | 'city' | 'state' | 'timezone'> {
  status?: Shop['status'];
  /**
   * The order of the keys matters, since the first owner is the primary one: "ninth-pip" names
   * juniper before marlo, so juniper is primary there.
   */
  staff: Partial<Record<keyof Cast, ShopRole>>;
}

/**
 * `as const` keeps the ids as literal types, from which `EventSeed` takes its list of allowed
 * shops, while `satisfies` still checks each entry against `ShopSeed`.
 */
export const SHOP_SEEDS = [
  {
    id: 'crooked-lantern',
    name: 'The Crooked Lantern',
    city: 'Chicago',
    state: 'IL',
    timezone: 'America/Chicago',
    staff: { marlo: 'OWNER', juniper: 'MANAGER', lou: 'ASSISTANT' },
  },
  {
    id: 'ninth-pip',
    name: 'The Ninth Pip',
    city: 'Milwaukee',
    state: 'WI',
    timezone: 'America/Chicago',
    staff: { juniper: 'OWNER', marlo: 'OWNER', otto: 'MANAGER' },
  },
  {
    id: 'badger-and-bishop',
    name: 'Badger & Bishop',
    city: 'Denver',
    state: 'CO',
    timezone: 'America/Denver',
    staff: { otto: 'OWNER', thistle: 'ASSISTANT' },
  },
] as const satisfies readonly ShopSeed[];

interface EventSeed {
  id: string;
  /**
   * Accepts only ids found in `SHOP_SEEDS`, so renaming a shop there makes its events fail to
   * compile until they follow.
   */
  shop: (typeof SHOP_SEEDS)[number]['id'];
  title: string;
  game: string;
  type: Shop['events'][number]['eventType'];
  /** Counted from today, where the shop is. */
  inDays: number;
  /** By the clocks of the shop. */
  from: string;
  /**
   * Later than `from` on the same day in the seeds below; there is no field for an end on another
   * day.
   */
  to: string;
}

/** "paper-crown-open" and "lantern-cup" run tournaments, which name them. */
export const EVENT_SEEDS: readonly EventSeed[] = [
  {
    id: 'first-roll-friday',
    shop: 'crooked-lantern',
    title: 'First Roll Friday',
    game: 'Dice Throne',
    type: 'casual',
    inDays: 0,
    from: '18:00',
    to: '22:00',
  },
  {
    id: 'soup-and-sealed',
    shop: 'crooked-lantern',
    title: 'Soup & Sealed',
    game: 'Magic: The Gathering',
    type: 'prerelease',
    inDays: 9,
    from: '11:00',
    to: '17:00',
  },
  {
    id: 'lantern-cup',
    shop: 'crooked-lantern',
    title: 'The Lantern Cup',
    game: 'Dice Throne',
    type: 'tournament',
    inDays: 5,
    from: '12:00',
    to: '19:00',
  },
  {
    id: 'paper-crown-open',
    shop: 'ninth-pip',
    title: 'Paper Crown Open',
    game: 'Dice Throne',
    type: 'tournament',
    inDays: 0,
    from: '17:00',
    to: '22:00',
  },
  {
    id: 'the-long-game',
    shop: 'badger-and-bishop',
    title: 'The Long Game: twelve hours of dice',
    game: 'Other Board Games',
    type: 'open-play',
    inDays: 16,
    from: '10:00',
    to: '22:00',
  },
];
