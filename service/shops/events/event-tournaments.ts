import type { PlayerRecord } from '#shared/api/players';
import type { FieldErrors } from '#shared/api/tournament-calls';
import type { UnknownRecord } from '#shared/lib/records';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { newEntrant } from '../../tournaments/new-tournament';
import { hasRoom, takeSeat } from '../../tournaments/player-list';
import { isClosed, isTeamEvent, type Tournament } from '../../tournaments/tournament';
import { tournamentBook } from '../../tournaments/tournament-book';
import { isRefused, readTournamentDraft } from '../../tournaments/tournament-drafts';
import type { ShopEvent } from '../shop';
import { refuseEvent } from './event-changes';
import { endOf } from './shop-event';

/** Enters everybody who has signed up for the event. Their heroes can be added later. */
function bringSignUps({ registrations }: ShopEvent, tournament: Tournament): void {
  for (const { id, player, displayName: name, status } of registrations) {
    if (status === 'declined') continue;
    // Keep the id of the sign-up: when the tournament is unlinked, guests are matched by it.
    const entrant = newEntrant({ id, name, player, isApproved: status !== 'pending' });
    const waiting = { id: entrant.id, name, members: [entrant] };
    if (status !== 'waitlisted' && hasRoom(tournament, 1)) takeSeat(tournament, waiting);
    else tournament.waitlist.push(waiting);
  }
}

/** Whether a tournament was cancelled. Cancelled tournaments can be archived, which replaces their status. */
export const isCalledOff = (tournament: Tournament | null) =>
  tournament?.status === 'cancelled' || tournament?.status === 'archived';

/** Creates tournaments for events and keeps the two in step. */
export function eventTournaments({ use }: Ground) {
  const { now } = use(clock);
  const { create, ofEvent, unlink } = use(tournamentBook);

  return {
    ofEvent,
    /** Whether the event has not ended yet, and was not cancelled with its tournament. */
    isUpcoming: (event: ShopEvent): boolean => endOf(event) > now().getTime() && !isCalledOff(ofEvent(event)),
    /** Creates the tournament, or returns the errors in its fields. */
    start(event: ShopEvent, fields: UnknownRecord, owner: PlayerRecord): Tournament | FieldErrors {
      const { shop, title, startDate, seriesId } = event;
      if (shop.status !== 'APPROVED') refuseEvent(409, 'shop_not_approved');
      if (seriesId) refuseEvent(409, 'series_event');
      if (ofEvent(event)) refuseEvent(409, 'already_linked');
      const draft = readTournamentDraft({ ...fields, name: fields.name ?? title, startsAt: startDate });
      if (isRefused(draft)) return draft;
      const tournament = create({ ...draft, event, host: { shop, isVerified: true } }, owner);
      if (!isTeamEvent(tournament)) bringSignUps(event, tournament);
      return tournament;
    },
    /** Copies the event's title and start to its tournament, as long as that hasn't started. */
    follow(event: ShopEvent): void {
      const tournament = ofEvent(event);
      if (tournament?.status !== 'registration') return;
      tournament.name = event.title;
      tournament.startsAt = new Date(event.startDate);
    },
    unlink(event: ShopEvent): void {
      const tournament = ofEvent(event);
      if (tournament) unlink(tournament);
    },
    isRunning: (event: ShopEvent): boolean => {
      const tournament = ofEvent(event);
      return tournament !== null && !isClosed(tournament);
    },
  };
}
