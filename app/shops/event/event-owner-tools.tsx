/*
 * Turns the viewer's permissions on the shop into at most two links. Without `event.edit` nothing
 * is shown, and `registrations.manage` adds the sign-ups link, which carries the number of pending
 * registrations once that has loaded.
 */
import { Link } from 'react-router';
import type { PublicEventDetail } from '#shared/api/shop-events';
import type { ShopRecord } from '#shared/api/shops';
import { storeHubHostLinks } from '#shared/links/host-links';
import { GLOSSARY } from '#shared/organizer/glossary';
import { useAnswer } from '../../core/async/use-answer';
import { countPending } from './event-requests';

interface EventOwnerToolsProps extends Pick<PublicEventDetail, 'event'> {
  shop: ShopRecord;
}

/** Links to edit the event and its sign-ups, for the shop's staff. */
export function EventOwnerTools({ shop, event }: EventOwnerToolsProps) {
  const canEdit = shop.viewerCan.includes('event.edit');
  const canManage = shop.viewerCan.includes('registrations.manage');
  // Counts only if the sign-ups link will be shown and there is no linked tournament, whose link
  // leads to the tournament console instead. An answer of 3 adds "(3 pending)"; 0 or no answer yet
  // adds nothing.
  const { answer: pending } = useAnswer(canEdit && canManage && !event.tournament ? event.id : null, () =>
    countPending(shop.id, event.id),
  );
  // Has to follow `useAnswer`, since hooks may not be skipped between renders.
  if (!canEdit) return null;
  const links = storeHubHostLinks();
  return (
    <section className="qlmr-shop__owner" aria-label={GLOSSARY.manageThisEvent}>
      <strong>{GLOSSARY.manageThisEvent}</strong>
      <Link className="qlmr-btn" to={links.eventEdit(shop.id, event.id)}>
        {GLOSSARY.edit}
      </Link>
      {canManage && (
        <Link
          className="qlmr-btn"
          to={
            event.tournament
              ? links.tournamentConsole(event.tournament.id)
              : links.storeHub(shop.id, 'events')
          }
        >
          {GLOSSARY.signUps}
          {pending ? ` (${pending} pending)` : ''}
        </Link>
      )}
    </section>
  );
}
