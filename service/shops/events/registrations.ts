/*
 * Lets players sign up for shop events and withdraw, and lets staff list, add and change sign-ups.
 * Players reach an event through publicEvents(), staff through their shop and the right to manage
 * registrations. New sign-ups from both sides go through register(), which picks the status from
 * the seats that are left. Changes that can free a seat run inside passOnSeats(), which has to see
 * the event before and after the change to move the waiting list up.
 */
import { randomUUID } from 'node:crypto';
import type { PlayerRecord } from '#shared/api/players';
import {
  type EventRegistration,
  REGISTRATION_STATUSES,
  type RegistrationRow,
  type RegistrationsAnswer,
} from '#shared/api/shop-events';
import { REGISTRATION_TRANSITIONS } from '#shared/events/registration-transitions';
import { isOneOf, type UnknownRecord } from '#shared/lib/records';
import { cutText, textOf } from '#shared/lib/texts';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields } from '../../core/request-body';
import { refuseErasedName } from '../../players/erased-players';
import { players } from '../../players/players';
import { tournamentBook } from '../../tournaments/tournament-book';
import type { Registration, ShopEvent } from '../shop';
import { shopBook } from '../shop-book';
import { endOf, hasSeat, passOnSeats, staffCounts, statusOfNext } from './shop-event';

/**
 * Longer names and notes are cut to these lengths, not refused.
 */
const NAME_MAX = 120;
const NOTE_MAX = 500;

/** Sign-ups for events without a tournament. */
export function registrations({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { publicEvents, shopFor, shops } = use(shopBook);
  const { ofEvent } = use(tournamentBook);

  // When a player is erased, their sign-ups for past events stay without a name, so that the number of visitors remains
  // correct.
  use(players).onErased((player) => {
    // Name and note are overwritten in all of the player's sign-ups. Those for events that are
    // over stay in the list; for the others the sign-up is removed too, which can give its seat to
    // somebody who waits.
    for (const event of shops.flatMap(({ events }) => events)) {
      const own = event.registrations.filter((one) => one.player === player);
      if (own.length === 0) continue;
      for (const one of own) Object.assign(one, { displayName: player.displayName, note: '' });
      if (endOf(event) <= now().getTime()) continue;
      passOnSeats(event, () => {
        event.registrations = event.registrations.filter((one) => !own.includes(one));
      });
    }
  });

  function requireOpen(event: ShopEvent): void {
    if (ofEvent(event)) {
      throw new Refusal(409, 'This event runs a tournament. Sign up on the tournament page.');
    }
    // An event that ends at this very moment already counts as over. Without an end date, endOf()
    // assumes a default length after the start.
    if (endOf(event) <= now().getTime()) throw new Refusal(409, 'This event is over.');
  }

  function publicEvent(shopId: string, id: string): ShopEvent {
    const event = publicEvents().find((one) => one.id === id && one.shop.id === shopId);
    if (!event) throw new Refusal(404, 'This event no longer exists.');
    return event;
  }

  // Searches the shop's own list instead of publicEvents(), after shopFor() has been asked for the
  // right to manage registrations.
  function managedEvent(shopId: string, playerId: string, id: string): ShopEvent {
    const shop = shopFor(shopId, playerId, 'registrations.manage');
    const event = shop.events.find((one) => one.id === id);
    if (!event) throw new Refusal(404, 'This event no longer exists.');
    return event;
  }

  function register(
    event: ShopEvent,
    { displayName, note }: UnknownRecord,
    player: PlayerRecord | null,
  ): Registration {
    const name = cutText(textOf(displayName).trim(), NAME_MAX);
    if (name === '') throw new Refusal(400, 'Enter a name.');
    refuseErasedName(name);
    // Has to be read before the push below, or the new sign-up would count against itself. With a
    // capacity of 8 and 7 seats taken it gets the last seat; with 8 taken it is waitlisted.
    const status = statusOfNext(event);
    const registration: Registration = {
      id: randomUUID(),
      player,
      displayName: name,
      note: cutText(textOf(note).trim(), NOTE_MAX),
      // Sign-ups that the staff enters need no approval.
      status: !player && status === 'pending' ? 'approved' : status,
      createdAt: now().toISOString(),
    };
    event.registrations.push(registration);
    return registration;
  }

  // Takes out the player record, so that the rows sent to staff hold only the sign-up's own
  // fields.
  const rowOf = ({ player: _, ...row }: Registration): RegistrationRow => row;

  http.post('/api/shops/:id/events/:event/register', member, async (c) => {
    const { player } = c.var.account;
    const fields = await bodyFields(c);
    // From here on nothing is awaited, so no other request can take the seat between the check and
    // the push.
    const event = publicEvent(c.req.param('id'), c.req.param('event'));
    requireOpen(event);
    const earlier = event.registrations.find((one) => one.player === player);
    // Only a declined sign-up may be replaced by a new one.
    if (earlier && earlier.status !== 'declined') throw new Refusal(409, 'You have signed up already.');
    const { status } = register(event, fields, player);
    // The declined entry goes only after register() has succeeded. If the name is refused, the old
    // entry is still there.
    event.registrations = event.registrations.filter((one) => one !== earlier);
    return c.json<EventRegistration>({ status }, 201);
  });

  http.delete('/api/shops/:id/events/:event/my-registration', member, (c) => {
    const event = publicEvent(c.req.param('id'), c.req.param('event'));
    // Withdrawing without a sign-up removes nothing and is also answered with 204.
    passOnSeats(event, () => {
      event.registrations = event.registrations.filter(({ player }) => player !== c.var.account.player);
    });
    return c.body(null, 204);
  });

  http.get('/api/shops/:id/events/:event/registrations', member, (c) => {
    const event = managedEvent(c.req.param('id'), c.var.account.player.id, c.req.param('event'));
    return c.json<RegistrationsAnswer>({
      registrations: event.registrations.map(rowOf),
      counts: staffCounts(event),
    });
  });

  http.post('/api/shops/:id/events/:event/registrations', member, async (c) => {
    const fields = await bodyFields(c);
    const event = managedEvent(c.req.param('id'), c.var.account.player.id, c.req.param('event'));
    requireOpen(event);
    // The null player marks a sign-up entered by staff. It skips approval, but is still waitlisted
    // when the event is full.
    return c.json<RegistrationRow>(rowOf(register(event, fields, null)), 201);
  });

  http.patch('/api/shops/:id/events/:event/registrations/:registration', member, async (c) => {
    const { status } = await bodyFields(c);
    const event = managedEvent(c.req.param('id'), c.var.account.player.id, c.req.param('event'));
    const registration = event.registrations.find(({ id }) => id === c.req.param('registration'));
    if (!registration) throw new Refusal(404, 'This sign-up was taken back.');
    if (!isOneOf(REGISTRATION_STATUSES, status)) throw new Refusal(400, 'There is no such status.');
    // The table lists, for each new status, the statuses it can be reached from. This also catches
    // a change based on an outdated list, as the current status then no longer fits.
    if (!REGISTRATION_TRANSITIONS[status]?.includes(registration.status)) {
      throw new Refusal(409, 'Somebody else has changed this sign-up.');
    }
    // A pending sign-up already holds a seat, so it can be approved even when the event is full.
    // Somebody from the waiting list needs a free one.
    if (status === 'approved' && registration.status !== 'pending' && !hasSeat(event)) {
      throw new Refusal(409, 'All seats are taken.');
    }
    // The waiting list is noted before the change. Declining one of 8 approved sign-ups at a
    // capacity of 8 moves up the first who waits, while a sign-up that is only now put on the list
    // doesn't get its seat straight back.
    passOnSeats(event, () => {
      registration.status = status;
    });
    return c.json<RegistrationRow>(rowOf(registration));
  });
}
