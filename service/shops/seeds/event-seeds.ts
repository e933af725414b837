/*
 * Holds sample events and a sample weekly series for the shops, as data without logic. An event
 * states its day relative to today and its times by the shop's clocks, so the code that reads it
 * has to work out the real moments. Fields taken over from `ShopEvent` are optional, so an entry
 * names just the ones it needs. Sign-ups come in two forms: cast members with a status each, and a
 * plain number of guests.
 */
import type { SeriesTemplate } from '#shared/api/event-series';
import type { RegistrationStatus } from '#shared/api/shop-events';
import type { Cast } from '../../players/players';
import type { ShopEvent } from '../shop';

/**
 * Picked from `ShopEvent` so that the types of these fields follow it. A further field has to be
 * listed here before a seed can set it.
 */
type Given = Pick<
  ShopEvent,
  | 'description'
  | 'cost'
  | 'capacity'
  | 'requireApproval'
  | 'prizes'
  | 'agenda'
  | 'status'
  | 'format'
  | 'bannedHeroes'
  | 'bannedCards'
  | 'signupUrl'
  | 'recurring'
  | 'pendingTournament'
>;

/** A sample event. `inDays` counts from today; times are local times of the shop. */
export interface EventSeed extends Partial<Given> {
  /**
   * Has to stay the same for events that other seeds refer to by id.
   */
  id: string;
  /**
   * A plain string, not tied to the shop seeds, so a misspelled id still compiles.
   */
  shop: string;
  title: string;
  game: string;
  /**
   * May be null, as in the draft "attic-sale".
   */
  type: ShopEvent['eventType'];
  /**
   * Negative for an event in the past: -6 puts "winter-league" six days ago, which is why its
   * players can already be checked in.
   */
  inDays: number;
  from: string;
  /**
   * Left out when no end is known, so readers must not rely on it; "attic-sale" has only a start.
   */
  to?: string;
  /**
   * Statuses and `guests` should fit the capacity. "teach-me-tuesday" has 8 places: one approved
   * player and 7 guests fill them, so the other two are on the waiting list.
   */
  signedUp?: Partial<Record<keyof Cast, RegistrationStatus>>;
  /** The number of further sign-ups, entered by the staff. */
  guests?: number;
}

/** The sample tournaments refer to the events "paper-crown-open" and "lantern-cup". */
export const EVENT_SEEDS: readonly EventSeed[] = [
  {
    id: 'first-roll-friday',
    shop: 'crooked-lantern',
    title: 'First Roll Night',
    game: 'Dice Throne',
    type: 'casual',
    inDays: 0,
    from: '18:00',
    to: '23:00',
    description: 'Come alone or bring your table. Somebody always needs one more.',
    cost: 'Free',
    signedUp: { otto: 'approved', thistle: 'approved', juniper: 'approved' },
    guests: 4,
    agenda: [
      { start: '18:00', label: 'Doors and soup' },
      { start: '18:30', end: '22:30', label: 'Open tables' },
    ],
  },
  {
    id: 'teach-me-tuesday',
    shop: 'crooked-lantern',
    title: 'Teach Me a Game',
    game: 'Other Board Games',
    type: 'learn-to-play',
    inDays: 2,
    from: '17:30',
    to: '20:00',
    cost: '$5',
    capacity: 8,
    signedUp: { pim: 'approved', newt: 'waitlisted', basil: 'waitlisted' },
    guests: 7,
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
    id: 'soup-and-sealed',
    shop: 'crooked-lantern',
    title: 'Soup & Sealed',
    game: 'Magic: The Gathering',
    type: 'prerelease',
    inDays: 9,
    from: '11:00',
    to: '17:00',
    description: 'Six packs, one bowl of soup, four rounds.',
    cost: '$30',
    capacity: 32,
    requireApproval: true,
    signedUp: { wren: 'approved', saffron: 'pending', fern: 'pending', lou: 'declined' },
    guests: 9,
    format: { structure: 'swiss', roster: 'open' },
    prizes: '1st: A box of the new set\n2nd: Twelve packs\nEverybody else: soup',
    bannedCards: [{ id: 'second-breakfast', name: 'Second Breakfast' }],
  },
  {
    id: 'attic-sale',
    shop: 'crooked-lantern',
    title: 'Attic Sale',
    game: 'Other Board Games',
    type: null,
    inDays: 20,
    from: '10:00',
    status: 'draft',
  },
  {
    id: 'winter-league',
    shop: 'crooked-lantern',
    title: 'League Night',
    game: 'Dice Throne',
    type: 'league',
    inDays: -6,
    from: '18:00',
    to: '22:00',
    recurring: 'Weekly',
    signedUp: { juniper: 'checked_in', otto: 'checked_in' },
    guests: 11,
  },
  {
    id: 'paper-crown-open',
    shop: 'ninth-pip',
    title: 'Paper Crown Open',
    game: 'Dice Throne',
    type: 'tournament',
    inDays: 0,
    from: '10:00',
    to: '23:30',
  },
  {
    id: 'ninth-night',
    shop: 'ninth-pip',
    title: 'Ninth Night',
    game: 'Disney Lorcana',
    type: 'open-play',
    inDays: 1,
    from: '19:00',
    to: '22:00',
    signupUrl: 'https://ninth-pip.example/sign-up',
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
    guests: 15,
  },
  // This shop has no known location.
  {
    id: 'harbor-draft',
    shop: 'salt-and-sleeve',
    title: 'Harbor Draft',
    game: 'Riftbound',
    type: 'casual',
    inDays: 3,
    from: '18:30',
    to: '21:30',
    cost: '$15',
  },
];

/** A weekly series, at the local time of the shop. */
export interface SeriesSeed {
  id: string;
  shop: string;
  /** 0 is Sunday. */
  weekday: number;
  /**
   * Hours and minutes on a 24-hour clock, like `from` and `to` of an event.
   */
  time: string;
  /**
   * What the events of the series have in common. It takes a list of games, where a single event
   * seed has one `game`.
   */
  template: SeriesTemplate;
}

/**
 * The weekday has to agree with the title by hand: 4 is Thursday when Sunday is 0, as in "Long
 * Table Thursday".
 */
export const SERIES_SEEDS: readonly SeriesSeed[] = [
  {
    id: 'long-table',
    shop: 'badger-and-bishop',
    weekday: 4,
    time: '18:00',
    template: { title: 'Long Table Thursday', games: ['Other Board Games'], capacity: 24, cost: 'Free' },
  },
];
