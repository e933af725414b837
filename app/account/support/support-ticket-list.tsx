/*
 * Shows the tickets as a list of buttons, each of which opens its thread below itself. The
 * component keeps no state: the owner passes in the tickets and the open id, and gets the clicks
 * back. Loading, failure and an empty list each have their own text in place of the list.
 */
import type { SupportTicket } from '#shared/api/support-tickets';
import { localDateTimeText } from '#shared/lib/dates';
import { ownValue } from '#shared/lib/records';
import { TICKET_STATUS_LABELS, ticketCategoryLabel } from '#shared/support/ticket-labels';
import { TicketButton } from '../../core/kit/buttons/ticket-button';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadedList } from '../../core/kit/notices/loaded-list';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { SupportTicketThread } from './support-ticket-thread';
import './support-tickets.css';

interface SupportTicketListProps {
  /** Null until loaded. */
  tickets: readonly SupportTicket[] | null;
  /**
   * If true, the failure text with its retry button is to be shown, although `tickets` is null as
   * it is during loading.
   */
  loadFailed: boolean;
  /**
   * The ticket whose thread is shown, or null if all are closed.
   */
  openId: string | null;
  /**
   * Also called with the id of the open ticket, in which case the owner has to close it.
   */
  onToggle: (id: string) => void;
  /**
   * Has to reload the list. It is called after a reply was sent and by the retry button.
   */
  onChanged: () => void;
}

export function SupportTicketList({
  tickets,
  loadFailed,
  openId,
  onToggle,
  onChanged,
}: SupportTicketListProps) {
  return (
    <LoadedList
      items={tickets}
      hasFailed={loadFailed}
      loading={<LoadingLine>Loading...</LoadingLine>}
      failed={<FailedState onRetry={onChanged}>Could not load your tickets.</FailedState>}
      empty={<p className="qlmr-tickets__none">No tickets yet.</p>}
    >
      {(items) => (
        <ul className="qlmr-tickets">
          {items.map(({ id, subject, category, updatedAt, status }) => {
            // A status without a label of its own has no badge, so the button below shows the raw
            // status without a tone.
            const badge = ownValue(TICKET_STATUS_LABELS, status);
            return (
              <li key={id}>
                <button type="button" aria-expanded={id === openId} onClick={() => onToggle(id)}>
                  <span>
                    <strong>{subject}</strong>
                    <small>
                      {ticketCategoryLabel(category)} · {localDateTimeText(updatedAt)}
                    </small>
                  </span>
                  <TicketButton variant="outline" size="xs" tone={badge?.tone}>
                    {badge?.label ?? status}
                  </TicketButton>
                </button>
                {id === openId && <SupportTicketThread id={id} onChanged={onChanged} />}
              </li>
            );
          })}
        </ul>
      )}
    </LoadedList>
  );
}
