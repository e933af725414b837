/*
 * Manages a House's events and the players who are going to them. Members see the upcoming events
 * and can sign up or withdraw, while creating, changing and deleting take the `events.manage`
 * permission. New and changed events both go through `readEvent`, which merges the request over
 * the old or default values and checks the whole result before anything is stored. The events
 * belong to the House object from the house book, so changes to them last without a further call.
 */
import { randomUUID } from 'node:crypto';
import { HouseEventChanges, type HouseEventsAnswer, type NewHouseEventAnswer } from '#shared/api/houses';
import { HOUSE_EVENT_LIMITS, HOUSE_EVENT_TYPES } from '#shared/houses/house-choices';
import { epochMsOrNull } from '#shared/lib/dates';
import { isWholeBetween } from '#shared/lib/numbers';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { readBody } from '../core/request-body';
import { type House, type HouseEvent, isOver, upcomingEvents } from './house';
import { houseBook } from './house-book';

/**
 * The most seats that an event can set; `maxPlayers` is null when there is no limit.
 */
const SEATS_MAX = 999_999;

/**
 * The part of an event that `readEvent` puts together; for a new event the handler adds the id,
 * the image, the set of players and the creation time.
 */
type EventFields = Pick<HouseEvent, 'name' | 'type' | 'startsAt' | 'endsAt' | 'location' | 'maxPlayers'>;

/**
 * Refuses with 400 any text that can't be read as a time.
 */
function timeOf(value: string): Date {
  const time = epochMsOrNull(value);
  if (time === null) throw new Refusal(400, 'Say when the event takes place.');
  return new Date(time);
}

/** Applies the changes to an event, or to the defaults for a new one, and checks the result. */
function readEvent(before: EventFields | null, changes: HouseEventChanges, now: Date): EventFields {
  // The times are taken out because they arrive as text. A missing start keeps the old one, but a
  // new event must have one. A missing end keeps the old end, while null or an empty text removes
  // it.
  const { startsAt, endsAt, ...rest } = changes;
  // Later entries win: the defaults, then the old event, then the changes. When an event is
  // changed, `before` is the whole event, so fields beyond this type come along, too.
  const fields: EventFields = {
    name: '',
    type: HOUSE_EVENT_TYPES[0].value,
    location: null,
    maxPlayers: null,
    ...before,
    ...rest,
    startsAt: startsAt === undefined && before ? before.startsAt : timeOf(startsAt ?? ''),
    endsAt: endsAt ? timeOf(endsAt) : (endsAt === undefined && before?.endsAt) || null,
  };
  const { name, location, maxPlayers } = fields;
  if (name.trim() === '' || name.length > HOUSE_EVENT_LIMITS.name) {
    throw new Refusal(400, `The name takes 1 to ${HOUSE_EVENT_LIMITS.name} characters.`);
  }
  if ((location?.length ?? 0) > HOUSE_EVENT_LIMITS.location) {
    throw new Refusal(400, `The place takes up to ${HOUSE_EVENT_LIMITS.location} characters.`);
  }
  if (maxPlayers !== null && !isWholeBetween(maxPlayers, 1, SEATS_MAX)) {
    throw new Refusal(400, 'Seats are counted in whole numbers from 1.');
  }
  // Dates compare by their time. An event from 18:00 to 18:00 is refused, and one until 18:01
  // passes.
  if (fields.endsAt && fields.endsAt <= fields.startsAt) {
    throw new Refusal(400, 'The end must be after the start.');
  }
  // Looks at the merged times, so an event that is over can be changed only if its new times lie
  // late enough.
  if (isOver(fields, now)) throw new Refusal(400, 'This event would be over already.');
  return fields;
}

function eventIn({ events }: House, id: string): HouseEvent {
  const found = events.find((event) => event.id === id);
  if (!found) throw new Refusal(404, 'This event is gone.');
  return found;
}

/** Events of a House and who takes part in them. */
export function houseEvents({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { houseFor, memberHouse } = use(houseBook);

  http.get('/api/groups/:id/events', member, (c) => {
    const { player } = c.var.account;
    const house = memberHouse(c.req.param('id'), player);
    // Members learn how many are going and whether they are among them, but not who the others
    // are.
    return c.json<HouseEventsAnswer>({
      events: upcomingEvents(house, now()).map(({ going, startsAt, endsAt, createdAt: _, ...event }) => ({
        ...event,
        startsAt: startsAt.toISOString(),
        endsAt: endsAt?.toISOString() ?? null,
        registrationCount: going.size,
        isRegistered: going.has(player),
      })),
    });
  });

  http.post('/api/groups/:id/events', member, async (c) => {
    const changes = await readBody(c, HouseEventChanges);
    const { events } = houseFor(c.req.param('id'), c.var.account.player, 'events.manage');
    const event: HouseEvent = {
      id: randomUUID(),
      ...readEvent(null, changes, now()),
      imageUrl: null,
      going: new Set(),
      createdAt: now(),
    };
    events.push(event);
    return c.json<NewHouseEventAnswer>({ event: { id: event.id } }, 201);
  });

  http.patch('/api/groups/:id/events/:eventId', member, async (c) => {
    const changes = await readBody(c, HouseEventChanges);
    const { id, eventId } = c.req.param();
    const event = eventIn(houseFor(id, c.var.account.player, 'events.manage'), eventId);
    // `readEvent` throws before anything is assigned, so a refused change leaves the event
    // untouched. Players who are going stay so even when the new limit is lower: with 6 going and
    // 4 seats, nobody is removed, but newcomers get 409.
    Object.assign(event, readEvent(event, changes, now()));
    return c.body(null, 204);
  });

  http.delete('/api/groups/:id/events/:eventId', member, (c) => {
    const { id, eventId } = c.req.param();
    const house = houseFor(id, c.var.account.player, 'events.manage');
    const gone = eventIn(house, eventId);
    house.events = house.events.filter((event) => event !== gone);
    return c.body(null, 204);
  });

  // Signing up and withdrawing share this path and differ only in the method.
  const registration = '/api/groups/:id/events/:eventId/register';

  http.post(registration, member, (c) => {
    const { player } = c.var.account;
    const { id, eventId } = c.req.param();
    const { going, maxPlayers } = eventIn(memberHouse(id, player), eventId);
    // A player who is already going passes even when the event is full, so repeating the call does
    // no harm. With 4 seats and 4 going, a fifth player is refused.
    if (!going.has(player) && maxPlayers !== null && going.size >= maxPlayers) {
      throw new Refusal(409, 'This event is full.');
    }
    going.add(player);
    return c.body(null, 204);
  });

  http.delete(registration, member, (c) => {
    const { player } = c.var.account;
    const { id, eventId } = c.req.param();
    // Withdrawing without having signed up changes nothing and also answers 204.
    eventIn(memberHouse(id, player), eventId).going.delete(player);
    return c.body(null, 204);
  });
}
