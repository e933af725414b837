/*
 * Shows the tournaments that ask to be held at a shop and lets its staff settle them. A click ends
 * in `settle`, which posts the verdict and then reloads the list, so the badges and buttons
 * reflect what the service stored. A rejection that refunds entries takes a detour through a
 * confirmation dialog.
 */
import { useState } from 'react';
import { GLOSSARY } from '#shared/organizer/glossary';
import { succeeds } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { Panel } from '../../core/kit/layout/panel';
import { ConfirmDialog } from '../../core/kit/overlays/confirm-dialog';
import { fetchVenueRequests, reviewVenueRequest } from './shop-requests';

/** Requests to hold a tournament at the shop, for its staff to approve or reject. */
export function VenueRequests({ shopId }: { shopId: string }) {
  const { answer, retry } = useAnswer(shopId, () => fetchVenueRequests(shopId));
  const requests = answer ?? [];
  // The request waiting for confirmation, or null while the dialog is closed. The name is kept for
  // the dialog's title, the id for the call that follows.
  const [refunding, setRefunding] = useState<{ id: string; name: string } | null>(null);
  // Reloads only after a success. After a failure the list stays as it was, and the buttons can be
  // pressed again.
  const settle = async (tournamentId: string, verdict: 'approve' | 'reject') => {
    if (await succeeds(reviewVenueRequest(shopId, tournamentId, verdict))) retry();
  };
  // Also serves the Remove button of an approved tournament, which sends the same `reject`
  // verdict. If `refundsEntries` is set, nothing is sent yet; the dialog opens instead.
  const reject = (id: string, name: string, refundsEntries: boolean) =>
    refundsEntries ? setRefunding({ id, name }) : void settle(id, 'reject');
  return (
    <Panel title={GLOSSARY.venueRequests}>
      {requests.length === 0 && <p className="qlmr-shop__quiet">No tournaments have tagged this shop.</p>}
      <ul className="qlmr-shop__list">
        {requests.map(({ tournamentId, name, verified, refundsEntries }) => (
          <li key={tournamentId}>
            <div>
              <strong>{name}</strong>
              <span className={verified ? 'qlmr-badge qlmr-badge--gold' : 'qlmr-badge'}>
                {verified ? GLOSSARY.statusApproved : GLOSSARY.statusAwaiting}
              </span>
            </div>
            {!verified && (
              <button type="button" className="qlmr-btn" onClick={() => void settle(tournamentId, 'approve')}>
                Approve
              </button>
            )}
            <button
              type="button"
              className="qlmr-btn"
              onClick={() => reject(tournamentId, name, refundsEntries)}
            >
              {verified ? 'Remove' : 'Reject'}
            </button>
          </li>
        ))}
      </ul>
      {refunding && (
        <ConfirmDialog
          title={`Remove “${refunding.name}” from this shop?`}
          message="Paid entries are refunded."
          confirmLabel="Remove"
          onConfirm={() => {
            // Closes the dialog before the request is sent. `refunding` can still be read on the
            // next line, since setting state doesn't change the value that this render captured.
            setRefunding(null);
            void settle(refunding.id, 'reject');
          }}
          onCancel={() => setRefunding(null)}
        />
      )}
    </Panel>
  );
}
