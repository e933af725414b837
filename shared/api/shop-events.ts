import { EVENT_TYPES } from '#shared/events/event-types';
import {
  anything,
  date,
  either,
  filledText,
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
  withDefault,
} from '#shared/lib/reading';

/** Events of shops, both as players and as staff see them. Times are ISO times. */

export const REGISTRATION_STATUSES = ['pending', 'approved', 'waitlisted', 'declined', 'checked_in'] as const;
export type RegistrationStatus = (typeof REGISTRATION_STATUSES)[number];

/** The number of registrations. Everybody gets `going`; only staff gets the others. */
export const EventCounts = record({
  going: number,
  pending: optional(number),
  approved: optional(number),
  waitlisted: optional(number),
  checked_in: optional(number),
});
export type EventCounts = Read<typeof EventCounts>;

/** The tournament that belongs to an event. Players sign up for the tournament, so its seats and entry fee apply. */
export const LinkedTournament = openRecord({
  id: idOrNone,
  status: text,
  joinCode: text,
  /** The number of sign-ups. */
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

/** The texts of an event, written by the shop's staff. */
const EventTexts = record({
  title: text,
  description: orNull(text),
  /** One of `EVENT_TYPES`, or one that is newer than this client. */
  eventType: orNull(filledText),
  /** Display names, as the event editor saves them. */
  games: list(givenText),
  format: orNull(EventFormat),
  /** Free text by the shop. */
  cost: orNull(text),
  /** Null for no limit. */
  capacity: orNull(givenNumber),
  imageUrl: orNull(picture),
  /** Show the shop's logo if the event has no image. */
  useShopLogo: flag,
});

/** An event as shown in lists. */
export const ShopEventSummary = openRecord({
  id: idOrNone,
  shopId: text,
  ...EventTexts.fields,
  startDate: date,
  endDate: orNull(date),
  /** If it is missing, the shop's zone applies. */
  timeZone: orNull(text),
  counts: EventCounts,
  isSample: flag,
  seriesId: orNull(text),
  /** Staff has to approve each registration. */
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
    /** Both are 0 if the location is unknown. */
    latitude: number,
    longitude: number,
  }),
  shopStatus: text,
  /** In miles from the location given in the request. */
  distance: orNull(number),
  viewerLiked: flag,
});
export type FoundEvent = Read<typeof FoundEvent>;

/** Page size of the event and shop searches, if the answer has none. */
export const searchPageSize = withDefault(givenNumber, 20);

export const EventSearchAnswer = record({
  events: list(FoundEvent),
  /** The number of matches on all pages. */
  total: number,
  pageSize: searchPageSize,
  /** Events left out because their shop's location is unknown. */
  excludedNoCoords: number,
});
export type EventSearchAnswer = Read<typeof EventSearchAnswer>;

const EventDetails = record({
  agenda: list(AgendaRow),
  /** For example "Weekly"; null for a single event. */
  recurring: orNull(text),
  prizes: orNull(text),
  /** An external site that handles the registration. */
  signupUrl: orNull(text),
  /** Hero slugs. */
  bannedHeroes: list(givenText),
  bannedCards: list(BannedCard),
});

/** `status` is one of `REGISTRATION_STATUSES`, or one added later. */
export const EventRegistration = record({ status: text });
export type EventRegistration = Read<typeof EventRegistration>;

export const EVENT_REACTIONS = ['like', 'boost'] as const;
export type EventReaction = (typeof EVENT_REACTIONS)[number];

/** GET `/api/events/<id>` */
export const PublicEventDetail = record({
  event: record({
    ...ShopEventSummary.fields,
    ...EventDetails.fields,
    /** Older events contain names only. */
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
  /** Null for visitors who aren't signed in. */
  me: orNull(record({ liked: flag, boosted: flag, registration: orNull(EventRegistration) })),
});
export type PublicEventDetail = Read<typeof PublicEventDetail>;

/** POST `/api/events/<id>/reactions` and DELETE `…/reactions/<kind>` */
export const EventReactionAnswer = record({ counts: optional(EventCounts) });
export type EventReactionAnswer = Read<typeof EventReactionAnswer>;

/** An event as its editor loads and saves it: GET, POST and PATCH of `/api/shops/<shop id>/events/<id>`. */
export const EventRecord = record({
  ...ShopEventSummary.fields,
  id,
  ...EventDetails.fields,
  shopStatus: text,
  requireApproval: flag,
  status: oneOf(['draft', 'published'], 'published'),
  /** The settings of the tournament that will be created when the draft is published. */
  pendingTournament: orNull(map(anything)),
  /** The id of the tournament that was created when the draft was published. */
  tournamentId: optional(text),
  createdTournament: optional(record({ id })),
});
export type EventRecord = Read<typeof EventRecord>;

export const EVENT_TITLE_MAX = 200;

/** The body of POST and PATCH; PATCH contains only what changed. Times are local times in the event's zone. */
export const EventBody = record({
  title: optional(givenText),
  /** For example "2027-03-14T19:05". */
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

/** Codes that the service sends in `error`; the editor has its own messages for them. */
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
  /** One of `REGISTRATION_STATUSES`, or one added later. */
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
