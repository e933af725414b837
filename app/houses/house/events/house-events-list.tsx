/*
 * Shows the events of a House as rows, each with a button to register or withdraw. The parent
 * supplies the events: null gives a loading line, an empty array a short text, and otherwise each
 * row derives its labels and button from its event. Rows keep only the state of their own request,
 * so a busy or failed row leaves the others usable.
 */
import type { HouseEvent } from '#shared/api/houses';
import { houseEventTypeLabel } from '#shared/houses/house-choices';
import { dateHere, localDayLeaf } from '#shared/lib/dates';
import { resolveMediaUrl } from '../../../core/api/media-url';
import { useTask } from '../../../core/async/use-task';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { ListRow } from '../../../core/kit/cards/list-row';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { registerForEvent, unregisterFromEvent } from '../../house-requests';

const START = { month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' } as const;

interface HouseEventsListProps {
  houseId: string;
  /** Null until loaded. */
  events: readonly HouseEvent[] | null;
}

/** The events of a House, with a button to take part in them. */
export function HouseEventsList({ houseId, events }: HouseEventsListProps) {
  if (!events) return <LoadingLine />;
  if (events.length === 0) return <EmptyState>No upcoming events.</EmptyState>;
  return (
    <ul>
      {events.map((event) => (
        <HouseEventRow key={event.id} houseId={houseId} event={event} />
      ))}
    </ul>
  );
}

function HouseEventRow({ houseId, event }: { houseId: string; event: HouseEvent }) {
  const { id, name, type, startsAt, location, maxPlayers, isRegistered } = event;
  // An absent count is taken as zero, so that the comparison and the label below still work.
  const registrationCount = event.registrationCount ?? 0;
  const { isBusy, error, run } = useTask('Could not update your RSVP.');
  // Chosen from the same flag as the button's label, so the click does what the label says.
  const answer = isRegistered ? unregisterFromEvent : registerForEvent;
  // Null means no limit. With 8 places and 8 registrations the event is full, which disables the
  // button only for viewers who aren't registered; the others can still withdraw.
  const isFull = maxPlayers !== null && registrationCount >= maxPlayers;
  // With 7 of 8 places taken this gives 7/8, and without a limit just 7.
  const going = maxPlayers === null ? registrationCount : `${registrationCount}/${maxPlayers}`;
  const start = dateHere(startsAt);
  // Without a start date this is undefined, and the filter on the meta line drops it.
  const when = start?.toLocaleString(undefined, START);
  return (
    <li className="qlmr-house__event">
      <ListRow
        date={localDayLeaf(startsAt) ?? undefined}
        thumb={resolveMediaUrl(event.imageUrl)}
        title={name}
        meta={[houseEventTypeLabel(type), when, location, `${going} going`].filter(Boolean).join(' · ')}
        action={
          <button
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            data-accent={isRegistered ? undefined : 'cyan'}
            disabled={isBusy || (isFull && !isRegistered)}
            onClick={onFirstClick(() => void run(() => answer(houseId, id)))}
          >
            {isRegistered ? "Can't Go" : isFull ? 'Full' : 'RSVP'}
          </button>
        }
      />
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
    </li>
  );
}
