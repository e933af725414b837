import { GLOSSARY } from '#shared/organizer/glossary';
import { succeeds } from '../../core/api/call-service';
import { useAnswer } from '../../core/async/use-answer';
import { Panel } from '../../core/kit/layout/panel';
import { fetchVenueRequests, reviewVenueRequest } from './shop-requests';

/** Tournaments that want to be held at the shop, for its staff to settle. */
export function VenueRequests({ shopId }: { shopId: string }) {
  const { answer, retry } = useAnswer(shopId, () => fetchVenueRequests(shopId));
  const requests = answer ?? [];
  const settle = async (tournamentId: string, verdict: 'approve' | 'reject') => {
    if (await succeeds(reviewVenueRequest(shopId, tournamentId, verdict))) retry();
  };
  return (
    <Panel title={GLOSSARY.venueRequests}>
      {requests.length === 0 && <p className="qlmr-shop__quiet">No tournaments have tagged this shop.</p>}
      <ul className="qlmr-shop__list">
        {requests.map(({ tournamentId, name, verified }) => (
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
            <button type="button" className="qlmr-btn" onClick={() => void settle(tournamentId, 'reject')}>
              {verified ? 'Remove' : 'Reject'}
            </button>
          </li>
        ))}
      </ul>
    </Panel>
  );
}
