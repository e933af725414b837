import type { PlayerRecord } from '#shared/api/players';
import type {
  EventCounts,
  LinkedTournament,
  PublicEventDetail,
  ShopEventSummary,
  StaffEvent,
} from '#shared/api/shop-events';
import type { Ground } from '../../core/family';
import type { Tournament } from '../../tournaments/tournament';
import { tournamentBook } from '../../tournaments/tournament-book';
import type { ShopEvent } from '../shop';
import { publicCounts, staffCounts } from './shop-event';

function linkedRecord(tournament: Tournament): LinkedTournament {
  const { id, status, joinCode, entrants, playerCap, entryFeeCents, isUnrated, customGameName } = tournament;
  return {
    id,
    status,
    joinCode,
    count: entrants.filter(({ isDropped }) => !isDropped).length,
    cap: playerCap,
    entryType: entryFeeCents === null ? 'free' : 'paid',
    entryFee: entryFeeCents === null ? null : { cents: entryFeeCents },
    unrated: isUnrated,
    customGameName: customGameName ?? '',
  };
}

/** Events as lists and pages read them, with the tournaments that they run. */
export function eventRecords({ use }: Ground) {
  const { ofEvent } = use(tournamentBook);

  function summaryOf(event: ShopEvent, counts: EventCounts = publicCounts(event)): ShopEventSummary {
    const tournament = ofEvent(event);
    const linked = tournament && linkedRecord(tournament);
    return {
      id: event.id,
      shopId: event.shop.id,
      title: event.title,
      description: event.description,
      eventType: event.eventType,
      games: event.games,
      format: event.format,
      cost: event.cost,
      capacity: event.capacity,
      imageUrl: event.imageUrl,
      useShopLogo: event.useShopLogo,
      startDate: event.startDate,
      endDate: event.endDate,
      timeZone: event.timeZone,
      // Players of a tournament are nowhere else on a list.
      counts: linked ? { ...counts, going: linked.count } : counts,
      isSample: event.shop.isSample,
      seriesId: event.seriesId,
      tournament: linked,
    };
  }

  function detailsOf({ agenda, prizes, signupUrl, bannedHeroes, bannedCards }: ShopEvent) {
    return { agenda, prizes, signupUrl, bannedHeroes, bannedCards };
  }

  return {
    summaryOf,
    /** For whoever works at the shop. */
    staffSummaryOf: (event: ShopEvent) => summaryOf(event, staffCounts(event)),
    staffEventOf: (event: ShopEvent): StaffEvent => ({
      ...summaryOf(event, staffCounts(event)),
      ...detailsOf(event),
      shopStatus: event.shop.status,
      recurring: event.recurring,
      requireApproval: event.requireApproval,
      status: event.status,
      pendingTournament: event.pendingTournament,
    }),
    publicEventOf(event: ShopEvent, viewer: PlayerRecord | null): PublicEventDetail {
      const { shop, registrations, likes, boosts } = event;
      const registration = registrations.find(({ player }) => player && player === viewer);
      const summary = summaryOf(event);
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
