import { EVENT_TYPES } from '#shared/events/event-types';
import {
  anything,
  date,
  either,
  flag,
  givenList,
  givenNumber,
  givenText,
  id,
  idOrNone,
  list,
  map,
  number,
  oneOf,
  openRecord,
  optional,
  orNull,
  picture,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** Events that shops hold: as players find them, and as the shop's staff edits them. Times are ISO times. */

export const REGISTRATION_STATUSES = ['pending', 'approved', 'waitlisted', 'declined', 'checked_in'] as const;
export type RegistrationStatus = (typeof REGISTRATION_STATUSES)[number];

/** How many signed up. Everybody is told who is coming, the staff all of it. */
export const EventCounts = record({
  going: number,
  pending: optional(number),
  approved: optional(number),
  waitlisted: optional(number),
  checked_in: optional(number),
});
export type EventCounts = Read<typeof EventCounts>;

/** The tournament that an event runs. Players sign up there, and its seats and entry fee are the event's. */
export const LinkedTournament = openRecord({
  id: idOrNone,
  status: text,
  joinCode: text,
  /** Who signed up. */
  count: number,
  cap: orNull(number),
  entryType: oneOf(['free', 'paid'], 'free'),
  entryFee: orNull(record({ cents: givenNumber })),
  unrated: flag,
  customGameName: text,
});
export type LinkedTournament = Read<typeof LinkedTournament>;

export const EventFormat = record({ structure: optional(text), roster: optional(text) });
export const BannedCard = record({ id, name: text });
export const AgendaRow = record({ start: givenText, end: optional(text), label: givenText });

/** What the staff of a shop writes of an event. */
const EventTexts = record({
  title: text,
  description: orNull(text),
  eventType: orNull(oneOf(EVENT_TYPES)),
  /** By name, as the event editor writes them. */
  games: list(givenText),
  format: orNull(EventFormat),
  /** In the shop's own words. */
  cost: orNull(text),
  /** Null for no limit. */
  capacity: orNull(givenNumber),
  imageUrl: orNull(picture),
  /** Where the event has no picture. */
  useShopLogo: flag,
});

/** An event in a list. */
export const ShopEventSummary = openRecord({
  id: idOrNone,
  shopId: text,
  ...EventTexts.fields,
  startDate: date,
  endDate: orNull(date),
  /** The shop's own counts where it is missing. */
  timeZone: orNull(text),
  counts: EventCounts,
  isSample: flag,
  seriesId: orNull(text),
  /** The staff lets players in one by one. */
  requireApproval: optional(flag),
  tournament: orNull(LinkedTournament),
});
export type ShopEventSummary = Read<typeof ShopEventSummary>;

/** An entry of GET `/api/events`. */
export const FoundEvent = record({
  ...ShopEventSummary.fields,
  shop: record({
    id: idOrNone,
    name: text,
    city: text,
    state: text,
    logoUrl: orNull(picture),
    timeZone: orNull(text),
    /** Both 0 where nobody knows. */
    latitude: number,
    longitude: number,
  }),
  shopStatus: text,
  /** In miles, from the place that was asked for. */
  distance: orNull(number),
  viewerLiked: flag,
});
export type FoundEvent = Read<typeof FoundEvent>;

export const EventSearchAnswer = record({
  events: list(FoundEvent),
  /** All that match, whatever the page. */
  total: number,
  pageSize: number,
  /** Left out because nobody knows where their shop is. */
  excludedNoCoords: number,
});
export type EventSearchAnswer = Read<typeof EventSearchAnswer>;

const EventDetails = record({
  agenda: list(AgendaRow),
  /** "Weekly", say; null for once. */
  recurring: orNull(text),
  prizes: orNull(text),
  /** Another site that takes the sign-ups. */
  signupUrl: orNull(text),
  /** Slugs. */
  bannedHeroes: list(givenText),
  bannedCards: list(BannedCard),
});

/** Its status is one of `REGISTRATION_STATUSES`, or a word that is new. */
export const EventRegistration = record({ status: text });
export type EventRegistration = Read<typeof EventRegistration>;

export const EVENT_REACTIONS = ['like', 'boost'] as const;
export type EventReaction = (typeof EVENT_REACTIONS)[number];

/** GET `/api/events/<id>` */
export const PublicEventDetail = record({
  event: record({
    ...ShopEventSummary.fields,
    ...EventDetails.fields,
    /** Older events hold names alone. */
    bannedCards: list(either(record({ id: text, name: text }), givenText)),
  }),
  shop: record({
    id: idOrNone,
    name: text,
    logoUrl: orNull(picture),
    timeZone: orNull(text),
    address: text,
    city: text,
    state: text,
    zipCode: text,
    phone: text,
    website: text,
    description: text,
  }),
  shopStatus: text,
  counts: EventCounts,
  /** Null for visitors. */
  me: orNull(record({ liked: flag, boosted: flag, registration: orNull(EventRegistration) })),
});
export type PublicEventDetail = Read<typeof PublicEventDetail>;

/** POST `/api/events/<id>/reactions` and DELETE `…/reactions/<kind>` */
export const EventReactionAnswer = record({ counts: optional(EventCounts) });
export type EventReactionAnswer = Read<typeof EventReactionAnswer>;

/** An event as its editor has it: GET, POST and PATCH of `/api/shops/<shop id>/events/<id>`. */
export const EventRecord = record({
  ...ShopEventSummary.fields,
  id,
  ...EventDetails.fields,
  shopStatus: text,
  requireApproval: flag,
  status: oneOf(['draft', 'published'], 'published'),
  /** What the event's tournament will be once the draft is published. */
  pendingTournament: orNull(map(anything)),
  /** Of the tournament that came of publishing the draft. */
  tournamentId: optional(text),
  createdTournament: optional(record({ id })),
});
export type EventRecord = Read<typeof EventRecord>;

export const EVENT_TITLE_MAX = 200;

/** What POST and PATCH take; a change holds only what differs. Times are those of the event's own clocks. */
export const EventBody = record({
  title: optional(givenText),
  /** "2027-03-14T19:05" */
  startLocal: optional(givenText),
  endLocal: optional(givenText),
  description: optional(orNull(givenText)),
  games: optional(list(givenText)),
  cost: optional(orNull(givenText)),
  signupUrl: optional(orNull(givenText)),
  recurring: optional(orNull(givenText)),
  format: optional(EventFormat),
  bannedHeroes: optional(list(givenText)),
  bannedCards: optional(list(BannedCard)),
  prizes: optional(orNull(givenText)),
  imageUrl: optional(orNull(givenText)),
  useShopLogo: optional(flag),
  requireApproval: optional(flag),
  capacity: optional(orNull(givenNumber)),
  agenda: optional(list(AgendaRow)),
  eventType: optional(orNull(oneOf(EVENT_TYPES))),
  status: optional(givenText),
  pendingTournament: optional(orNull(map(anything))),
});
export type EventBody = Read<typeof EventBody>;

/** POST `/api/shops/<shop id>/events/<id>/tournament` */
export const EventTournamentAnswer = record({ id });
export type EventTournamentAnswer = Read<typeof EventTournamentAnswer>;

/** What the service says in `error` instead of a text, for the editor to put in its own words. */
export type EventErrorCode =
  | 'managed_by_tournament'
  | 'event_draft'
  | 'already_linked'
  | 'series_event'
  | 'cannot_unpublish'
  | 'tournament_linked'
  | 'already_published'
  | 'pending_tournament_requires_draft'
  | 'invalid_status'
  | 'shop_not_approved'
  | 'tournament_closed';

export const RegistrationRow = record({
  id,
  displayName: text,
  /** One of `REGISTRATION_STATUSES`, or a word that is new. */
  status: text,
  createdAt: date,
  note: text,
});
export type RegistrationRow = Read<typeof RegistrationRow>;

/** GET `/api/shops/<shop id>/events/<id>/registrations` */
export const RegistrationsAnswer = record({ registrations: givenList(RegistrationRow), counts: EventCounts });
export type RegistrationsAnswer = Read<typeof RegistrationsAnswer>;

/** GET `/api/shops/<shop id>/past-events` */
export const PastEventsAnswer = record({
  events: givenList(
    record({ ...ShopEventSummary.fields, registrations: record({ going: optional(number) }) }),
  ),
  nextCursor: orNull(text),
});
export type PastEventsAnswer = Read<typeof PastEventsAnswer>;

/** GET `/api/shops/<shop id>/event-drafts` */
export const EventDraftsAnswer = record({
  drafts: givenList(
    record({
      id,
      title: text,
      startDate: date,
      endDate: orNull(date),
      eventType: orNull(text),
      hasPendingTournament: flag,
    }),
  ),
});
export type EventDraftsAnswer = Read<typeof EventDraftsAnswer>;
