/*
 * Renders a short panel of upcoming events, or nothing if there are none. The caller may replace
 * the title, the number of rows and the way an event is linked. The link is worked out once per
 * event and passed to its row, where it serves both the row and its button.
 */
import type { UpcomingEvent } from '#shared/api/social-summary';
import { formatEventWhen } from '#shared/events/event-when';
import { localDayLeaf } from '#shared/lib/dates';
import { eventRoute, houseRoute } from '#shared/links/place-routes';
import { viewerTimeZone } from '#shared/times/zones';
import { resolveMediaUrl } from '../../../core/api/media-url';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { ListRow } from '../../../core/kit/cards/list-row';
import { SocialPanel } from '../../social-panel';

const SHOWN_EVENTS = 3;

interface UpcomingEventsRailProps {
  events?: readonly UpcomingEvent[];
  title?: string;
  /** The maximum number of events to show. */
  most?: number;
  /** Returns the path of an event, or null for no link. */
  linkOf?: (event: UpcomingEvent) => string | null;
}

export function UpcomingEventsRail({
  events = [],
  title = 'Upcoming Events',
  most = SHOWN_EVENTS,
  linkOf = upcomingEventLink,
}: UpcomingEventsRailProps) {
  // Leaves out the whole panel, so no title stands above an empty list.
  if (events.length === 0) return null;
  return (
    <SocialPanel title={title} padding="none">
      {events.slice(0, most).map((event) => (
        <EventRow key={`${event.kind} ${event.id}`} event={event} link={linkOf(event)} />
      ))}
    </SocialPanel>
  );
}

/**
 * Without a link the row has no View button either.
 */
function EventRow({ event, link }: { event: UpcomingEvent; link: string | null }) {
  const { kind, title, startsAt, image } = event;
  const time = formatEventWhen(startsAt, null, viewerTimeZone(), 'time');
  // A start that gives no calendar day shows dashes instead. Empty parts of the meta line are
  // removed before joining, so the dot appears only between two texts, as in "time · House event".
  return (
    <ListRow
      date={localDayLeaf(startsAt) ?? { month: '—', day: '—' }}
      thumb={resolveMediaUrl(image)}
      title={title}
      to={link}
      meta={[time, kind === 'house' && 'House event'].filter(Boolean).join(' · ')}
      action={
        link && (
          <GoButton className="qlmr-btn qlmr-btn--sm" to={link} aria-label={`View ${title}`}>
            View
          </GoButton>
        )
      }
    />
  );
}

/** Null for an event of a House whose id is missing. */
export function upcomingEventLink({ kind, id, houseId }: UpcomingEvent): string | null {
  // An event of a shop has its own page; other events lead to the page of their House.
  if (kind === 'shop') return eventRoute(id);
  return houseId ? houseRoute(houseId) : null;
}
