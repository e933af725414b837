/*
 * Builds the single answer behind the organizers' hub: the player's shops, tournaments, events,
 * invitations, counts and recent activity. The handler first narrows the shared books down to what
 * concerns this player, and then derives the rows, the counts and the activity from those lists,
 * so they agree with each other. It only reads, and works everything out again for each request.
 */
import type { HubEvent, HubShop, OrganizerHubRecord } from '#shared/api/organizer-hub';
import type { PlayerRecord } from '#shared/api/players';
import { sumOf } from '#shared/stats/measures';
import { sessions } from '../../accounts/sessions';
import { thingsToDo } from '../../admin/things-to-do';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { mayDo } from '../../houses/house';
import { houseBook } from '../../houses/house-book';
import { organizerOf } from '../../tournaments/rights';
import { isClosed, type Tournament } from '../../tournaments/tournament';
import { tournamentBook } from '../../tournaments/tournament-book';
import { tournamentRow } from '../../tournaments/tournament-row';
import { eventRecords } from '../events/event-records';
import { endOf, isPublished, staffCounts } from '../events/shop-event';
import { effectiveActions, memberOf, type Shop, type ShopEvent } from '../shop';
import { shopBook } from '../shop-book';
import { hubActivity } from './hub-activity';

/** The sort order of tournaments: running, upcoming, demos, finished. */
function stageOf(tournament: Tournament): number {
  // Closed is tested first, so a demo that is over sorts with the finished ones.
  if (isClosed(tournament)) return 3;
  if (tournament.demo) return 2;
  return tournament.status === 'active' ? 0 : 1;
}

/** Within each group those closest to now come first. */
function inOrder(tournaments: readonly Tournament[], now: Date): Tournament[] {
  // Past and future count alike: a tournament that started two hours ago comes before one that
  // starts in three. Without a start, the time of creation is used.
  const distanceOf = ({ startsAt, createdAt }: Tournament) =>
    Math.abs(Number(startsAt ?? createdAt) - Number(now));
  // The distance decides only when both stages are equal, because their difference is then 0 and
  // || goes on to the right side.
  return tournaments.toSorted((a, b) => stageOf(a) - stageOf(b) || distanceOf(a) - distanceOf(b));
}

function shopRow(shop: Shop, viewer: PlayerRecord): HubShop {
  const { id, name, city, state, logoUrl, hours, timezone, categories, followers, status } = shop;
  const role = memberOf(shop, viewer.id)?.role ?? null;
  return {
    id,
    name,
    city,
    state,
    logoUrl,
    role,
    viewerRole: role,
    viewerCan: effectiveActions(shop, viewer.id),
    hours,
    timezone,
    categories,
    favoriteCount: followers.size,
    status,
  };
}

/** Everything that a player organizes, for the overview of the organizers' hub. */
export function organizerHub({ http, use }: Ground) {
  const { now } = use(clock);
  const { shops } = use(shopBook);
  const { all: allTournaments, hostedAt } = use(tournamentBook);
  const { staffSummaryOf } = use(eventRecords);
  const { of: housesOf } = use(houseBook);
  const adminCounts = use(thingsToDo);

  // The hub mixes events of several shops, so each row also needs the name of its shop.
  const eventRow = (event: ShopEvent): HubEvent => ({
    ...staffSummaryOf(event),
    shopName: event.shop.name,
    requireApproval: event.requireApproval,
  });

  http.get('/api/organizer/hub', use(sessions).member, (c) => {
    const { player, role } = c.var.account;
    const staffed = shops.filter((shop) => memberOf(shop, player.id));
    // Archived tournaments are dropped here, before the lists are split, so they show up neither
    // among the player's own nor as invitations.
    const known = allTournaments().filter(({ status }) => status !== 'archived');
    const run = inOrder(
      known.filter((tournament) => organizerOf(tournament, player)),
      now(),
    );
    // An invitation is a staff entry of this player that is still pending. The entry is kept with
    // its tournament because both the answer and the activity need the two together.
    const invites = known.flatMap((tournament) => {
      const organizer = tournament.staff.find((one) => one.player === player && one.isPending);
      return organizer ? [{ tournament, organizer }] : [];
    });
    // Compares the end and not the start, so an event that is running now still counts as active.
    // The earliest start comes first.
    const events = staffed
      .flatMap((shop) => shop.events)
      .filter((event) => isPublished(event) && endOf(event) > now().getTime())
      .sort((a, b) => Date.parse(a.startDate) - Date.parse(b.startDate));
    // Working at a shop isn't enough to see its venue requests; the player must be allowed to
    // review them there.
    const reviewed = staffed.filter((shop) =>
      effectiveActions(shop, player.id).includes('tournamentTag.review'),
    );
    // Counts only entrants who still wait for a decision: with one waiting, one approved and one
    // who dropped out before approval, the result is 1.
    const pendingEntrants = run
      .filter((tournament) => !isClosed(tournament))
      .flatMap(({ entrants }) => entrants.filter((one) => !one.isApproved && !one.isDropped));
    // Also decides whether the answer has an admin part. Spreading false adds no key, so for
    // others the part is absent and adminCounts isn't called.
    const isAdmin = role === 'admin';

    // pendingApprovals adds waiting entrants and pending registrations: 3 entrants and two events
    // with 2 and 1 pending make 6. The activity gets all published events, including those that
    // have ended, so it can mention an event that is missing from the events above it.
    return c.json<OrganizerHubRecord>({
      roles: {
        shop: staffed.length > 0,
        tournament: run.length > 0,
        admin: isAdmin,
        moderator: role === 'moderator',
        platformRole: role,
      },
      shops: staffed.map((shop) => shopRow(shop, player)),
      tournaments: run.map((tournament) => ({
        ...tournamentRow(tournament, player),
        cancelled: tournament.status === 'cancelled',
        shopId: tournament.host?.shop.id ?? null,
      })),
      events: events.map(eventRow),
      invites: invites.map(({ tournament, organizer }) => ({
        tournamentId: tournament.id,
        tournamentName: tournament.name,
        role: organizer.role,
        invitedAt: organizer.invitedAt.toISOString(),
      })),
      stats: {
        activeEvents: events.length,
        openSignups: run.filter(({ status }) => status === 'registration').length,
        shopFollowers: sumOf(staffed.map(({ followers }) => followers.size)),
        pendingApprovals: pendingEntrants.length + sumOf(events.map((event) => staffCounts(event).pending)),
      },
      activity: hubActivity({
        events: staffed.flatMap((shop) => shop.events.filter(isPublished)),
        tournaments: run,
        venueRequests: reviewed.flatMap(hostedAt).filter((one) => !one.host?.isVerified && !isClosed(one)),
        houses: housesOf(player).filter((house) => mayDo(house, player, 'members.approve')),
        invites,
      }),
      ...(isAdmin && { admin: adminCounts() }),
    });
  });
}
