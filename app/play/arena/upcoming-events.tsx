/*
 * Shows the first few events of the service's answer in a panel. For a signed-in player the fetch
 * first looks up the area and adds its coordinates to the request; otherwise it asks for events
 * without a place. The texts of each row come from exported functions that depend only on the
 * event, so they can be tested without rendering.
 */
import { Link } from 'react-router';
import { type ArenaEvent, EventsAnswer } from '#shared/api/arena';
import { goingLabel } from '#shared/events/event-texts';
import { formatEventWhen } from '#shared/events/event-when';
import { round1, twoDigits } from '#shared/lib/numbers';
import { eventTimeZone } from '#shared/times/zones';
import { callService } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { ListRow } from '../../core/kit/cards/list-row';
import { Panel } from '../../core/kit/layout/panel';
import { useAuthStore } from '../../core/session/auth-store';
import { fetchMyArea } from './local-area';

const SHOWN = 4;

/**
 * The area has to be known before the query can be built, so the two requests run one after the
 * other. fetchMyArea gives null when its request fails, and then the events are requested without
 * coordinates, so a failed lookup doesn't cost the player the panel.
 */
async function fetchEvents(isSignedIn: boolean): Promise<readonly ArenaEvent[]> {
  const area = isSignedIn ? await fetchMyArea() : null;
  const query = area ? `?sort=date&lat=${area.lat}&lng=${area.lng}` : '';
  return (await callService(`/api/events${query}`, EventsAnswer, { via: fetch })).events;
}

export function UpcomingEvents() {
  const isSignedIn = useAuthStore((store) => store.isAuthenticated);
  // The sign-in state is the key because the request depends on it.
  const { answer: events } = useAnswer(String(isSignedIn), () => fetchEvents(isSignedIn));
  // Pending and failed requests both leave the panel out; an empty list still shows it with a
  // text.
  if (!events) return null;
  return (
    <Panel accent="colosseum" title="Upcoming Events" actions={<Link to="/events">View All →</Link>}>
      {events.length === 0 && <p>No upcoming events near you yet — browse everything that's scheduled.</p>}
      {events.slice(0, SHOWN).map((event) => (
        <ListRow
          key={event.id}
          date={dayOf(event)}
          title={
            <>
              {event.title} <span className="qlmr-arena__tag">[In store]</span>
            </>
          }
          meta={placeOf(event)}
          right={<span className="qlmr-badge qlmr-badge--cyan">{goingText(event)}</span>}
        />
      ))}
    </Panel>
  );
}

/**
 * The day is taken in the time zone found from the event and its shop, not in that of the browser.
 * A start date that can't be formatted gives "?" and a dash.
 */
export function dayOf(event: ArenaEvent): { day: string; month: string } {
  const block = formatEventWhen(event.startDate, null, eventTimeZone(event, event.shop), 'block');
  return block ? { day: twoDigits(Number(block.day)), month: block.month } : { day: '?', month: '—' };
}

/**
 * Joins only the parts that exist: a shop with a city but no state gives "Chicago" without a
 * comma, and an event without a shop may show just its distance. Distance is compared with null,
 * so 0 miles still counts as known.
 */
export function placeOf({ shop, distance }: ArenaEvent): string {
  const place = shop && [shop.city, shop.state].filter(Boolean).join(', ');
  const miles = distance === null ? '' : `${round1(distance)} mi`;
  return [shop?.name, place, miles].filter(Boolean).join(' · ');
}

/**
 * Missing counts are shown as 0 players going.
 */
export function goingText({ counts, capacity }: ArenaEvent): string {
  return goingLabel(counts?.going ?? 0, capacity);
}
