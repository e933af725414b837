/*
 * Turns events, tournaments, venue requests, Houses and invitations into one list of dated
 * entries. Small functions map each source to entries, and hubActivity joins, sorts and shortens
 * them. Nothing here checks rights, so the caller must pass only what the viewer may see.
 */
import type { HubActivity } from '#shared/api/organizer-hub';
import type { House } from '../../houses/house';
import type { Organizer, Tournament } from '../../tournaments/tournament';
import { staffCounts } from '../events/shop-event';
import type { ShopEvent } from '../shop';

/**
 * Applied after sorting, so it keeps the latest entries of all sources together, not a share of
 * each.
 */
const ACTIVITY_MAX = 12;

/**
 * Sums up an event in at most three entries instead of one for each registration.
 */
function* ofEvent(event: ShopEvent): Generator<HubActivity> {
  const { title: eventTitle, registrations, startDate } = event;
  const { pending = 0, checked_in: arrived = 0 } = staffCounts(event);
  // findLast takes the entry nearest the end of the list, which is the latest as long as
  // registrations are appended.
  const waiting = registrations.findLast(({ status }) => status === 'pending');
  const latest = registrations.findLast(({ player, status }) => player && status === 'approved');
  if (waiting) yield { kind: 'registrations_pending', at: waiting.createdAt, count: pending, eventTitle };
  if (latest) {
    yield { kind: 'registration_new', at: latest.createdAt, actorName: latest.displayName, eventTitle };
  }
  // Dated by the start of the event, since only the number of arrivals is known here.
  if (arrived > 0) yield { kind: 'checked_in', at: startDate, count: arrived, eventTitle };
}

const ofTournament = (kind: HubActivity['kind'], at: Date, { name }: Tournament): HubActivity => ({
  kind,
  at: at.toISOString(),
  tournamentName: name,
});

/** One entry for all join requests of a House, dated by the latest; none without requests. */
function ofHouse({ name: houseName, requests }: House): HubActivity[] {
  // The values come in the order in which they were inserted, so the last one dates the entry.
  const latest = [...requests.values()].at(-1);
  return latest ? [{ kind: 'house_request', at: latest.toISOString(), count: requests.size, houseName }] : [];
}

interface Ground {
  events: readonly ShopEvent[];
  tournaments: readonly Tournament[];
  venueRequests: readonly Tournament[];
  /** Houses in which the organizer may approve members. */
  houses: readonly House[];
  invites: readonly { tournament: Tournament; organizer: Organizer }[];
}

/** Recent activity for the organizers' hub, latest first. */
export function hubActivity({ events, tournaments, venueRequests, houses, invites }: Ground): HubActivity[] {
  // These are dated by their start, or by their creation if they have none, not by when they
  // ended.
  const finished = tournaments.filter(({ status }) => status === 'complete');
  return [
    ...events.flatMap((event) => [...ofEvent(event)]),
    ...venueRequests.map((one) => ofTournament('venue_request', one.createdAt, one)),
    ...finished.map((one) => ofTournament('tournament_completed', one.startsAt ?? one.createdAt, one)),
    ...houses.flatMap(ofHouse),
    ...invites.map(({ tournament, organizer }) =>
      ofTournament('organizer_invite', organizer.invitedAt, tournament),
    ),
  ]
    .sort((a, b) => Date.parse(b.at) - Date.parse(a.at))
    .slice(0, ACTIVITY_MAX);
}
