/*
 * Builds the API's views of an event: a summary, a staff summary, a full staff record and a public
 * page. An event may have a tournament, and then the tournament supplies the counts, capacity,
 * prizes and bans in place of the event's own values. `summaryOf` and `detailsOf` are the shared
 * building blocks, and the views differ in the counts and extra fields they add. Staff counts are
 * broken down by state, and public ones for a tournament contain just `going`.
 */
import type { PlayerRecord } from '#shared/api/players';
import type {
  EventCounts,
  EventRecord,
  LinkedTournament,
  PublicEventDetail,
  ShopEventSummary,
} from '#shared/api/shop-events';
import { ordinalText } from '#shared/lib/numbers';
import type { Ground } from '../../core/family';
import type { Entrant, Tournament } from '../../tournaments/tournament';
import { tournamentBook } from '../../tournaments/tournament-book';
import type { ShopEvent } from '../shop';
import { publicCounts, staffCounts } from './shop-event';

/**
 * An entry fee of null means free. It is kept apart from a fee of 0 cents, which would be reported
 * as paid.
 */
function linkedRecord(tournament: Tournament): LinkedTournament {
  const { id, status, joinCode, playerCap, entryFeeCents, isUnrated, customGameName } = tournament;
  return {
    id,
    status,
    joinCode,
    count: entrantCounts(tournament).going,
    cap: playerCap,
    entryType: entryFeeCents === null ? 'free' : 'paid',
    entryFee: entryFeeCents === null ? null : { cents: entryFeeCents },
    unrated: isUnrated,
    customGameName: customGameName ?? '',
  };
}

/** Counts the entrants of the event's tournament in the form of sign-ups. */
function entrantCounts({ entrants, waitlist }: Tournament): Required<EventCounts> {
  // Dropped entrants are left out of every count made here, and `going` is the sum of the next
  // three. Ten entrants with one dropped, two unapproved and three checked in give 9 going, 2
  // pending, 4 approved and 3 checked in.
  const countOf = (is: (entrant: Entrant) => boolean) =>
    entrants.filter((entrant) => !entrant.isDropped && is(entrant)).length;
  // `approved` excludes those who are checked in, so nobody is counted in both.
  return {
    going: countOf(() => true),
    pending: countOf(({ isApproved }) => !isApproved),
    approved: countOf(({ isApproved, isCheckedIn }) => isApproved && !isCheckedIn),
    checked_in: countOf(({ isApproved, isCheckedIn }) => isApproved && isCheckedIn),
    waitlisted: waitlist.length,
  };
}

/** Details of the event that its tournament defines. */
function managedDetails({ prizes, banList }: Tournament) {
  // A label "Box; Promo" becomes "Box, Promo", and prizes are joined with line breaks. Without
  // prizes the empty text becomes null. Banned cards are known by name alone, so the name also
  // serves as the id.
  return {
    // Clients split the text at semicolons, bars and line breaks, so a label must not contain them.
    prizes:
      prizes
        .map(({ place, label }) => `${ordinalText(place)}: ${label.replace(/\s*[;|\r\n]+/g, ',')}`)
        .join('\n') || null,
    bannedHeroes: banList.characters,
    bannedCards: banList.cards.map((name) => ({ id: name, name })),
  };
}

/** Converts events, with their tournaments, into the records that the API returns. */
export function eventRecords({ use }: Ground) {
  const { ofEvent } = use(tournamentBook);

  function countsFor(isStaff: boolean, event: ShopEvent): EventCounts {
    const tournament = ofEvent(event);
    if (!tournament) return isStaff ? staffCounts(event) : publicCounts(event);
    const counts = entrantCounts(tournament);
    return isStaff ? counts : { going: counts.going };
  }

  // Defaults to the public counts. Callers for staff must pass their own counts, otherwise the
  // breakdown is missing.
  function summaryOf(event: ShopEvent, counts = countsFor(false, event)): ShopEventSummary {
    const tournament = ofEvent(event);
    // The tournament's player cap replaces the event's capacity, so the number shown is the one
    // that belongs to the counts.
    return {
      id: event.id,
      shopId: event.shop.id,
      title: event.title,
      description: event.description,
      eventType: event.eventType,
      games: event.games,
      format: event.format,
      cost: event.cost,
      capacity: tournament ? tournament.playerCap : event.capacity,
      imageUrl: event.imageUrl,
      useShopLogo: event.useShopLogo,
      startDate: event.startDate,
      endDate: event.endDate,
      timeZone: event.timeZone,
      counts,
      isSample: event.shop.isSample,
      seriesId: event.seriesId,
      tournament: tournament && linkedRecord(tournament),
    };
  }

  function detailsOf(event: ShopEvent) {
    const { agenda, recurring, prizes, signupUrl, bannedHeroes, bannedCards } = event;
    const tournament = ofEvent(event);
    // Either the tournament's details or the event's own are spread in, never a mix of both.
    return {
      agenda,
      recurring,
      signupUrl,
      ...(tournament ? managedDetails(tournament) : { prizes, bannedHeroes, bannedCards }),
    };
  }

  return {
    summaryOf,
    /** With the details that only the shop's staff may see. */
    staffSummaryOf: (event: ShopEvent) => summaryOf(event, countsFor(true, event)),
    // Adds what the public record leaves out: the approval setting, the event's status and a
    // pending tournament.
    staffEventOf: (event: ShopEvent): EventRecord => ({
      ...summaryOf(event, countsFor(true, event)),
      ...detailsOf(event),
      shopStatus: event.shop.status,
      requireApproval: event.requireApproval,
      status: event.status,
      pendingTournament: event.pendingTournament,
    }),
    publicEventOf(event: ShopEvent, viewer: PlayerRecord | null): PublicEventDetail {
      const { shop, registrations, likes, boosts } = event;
      // A registration can lack a player, and `viewer` is null for visitors who aren't signed in.
      // Without the check for `player`, the two nulls would match and a visitor would get somebody
      // else's registration.
      const registration = registrations.find(({ player }) => player && player === viewer);
      const summary = summaryOf(event);
      // `me` is null without a viewer. The event's details are the same as for staff, but the
      // counts come from the public summary.
      return {
        event: { ...summary, ...detailsOf(event) },
        shop: {
          id: shop.id,
          name: shop.name,
          logoUrl: shop.logoUrl,
          timeZone: shop.timezone,
          address: shop.address,
          city: shop.city,
          state: shop.state,
          zipCode: shop.zipCode,
          phone: shop.phone,
          website: shop.website,
          description: shop.description,
        },
        shopStatus: shop.status,
        counts: summary.counts,
        me: viewer && {
          liked: likes.has(viewer),
          boosted: boosts.has(viewer),
          registration: registration ? { status: registration.status } : null,
        },
      };
    },
  };
}
