/*
 * Loads the tournaments a signed-in player plays in and those they host, merges them with
 * `myEventsList` and shows a row for each. The two lists load side by side, and either may fail
 * without losing the other. The panel and its link to the organizer page appear at once, and the
 * rows follow when the answer arrives.
 */
import { Link } from 'react-router';
import { TournamentRow } from '#shared/api/tournaments';
import { type MyEvent, myEventsList } from '#shared/events/my-events';
import { serviceNow } from '#shared/lib/now';
import { list } from '#shared/lib/reading';
import { isJoinCode } from '#shared/shops/shop-tournaments';
import { callService } from '../../core/api/call-service';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { useAnswer } from '../../core/async/use-answer';
import { ListRow } from '../../core/kit/cards/list-row';
import { Panel } from '../../core/kit/layout/panel';
import { useAuthStore } from '../../core/session/auth-store';

/**
 * A failure becomes null here, because `Promise.all` would otherwise reject as soon as one of the
 * two requests did.
 */
const fetchTournamentList = (path: '/tournament/playing' | '/tournament/mine') =>
  callService(`/api${path}`, list(TournamentRow)).catch(() => null);

async function fetchMine(): Promise<MyEvent[]> {
  const [playing, hosting] = await Promise.all([
    fetchTournamentList('/tournament/playing'),
    fetchTournamentList('/tournament/mine'),
  ]);
  return myEventsList(playing, hosting, new Date(serviceNow()));
}

/** The current tournaments that the player plays in or hosts. */
export function MyTournamentsStrip() {
  const playerId = useAuthStore((store) => (store.isAuthenticated ? store.playerId : null));
  const { answer: mine } = useAnswer(playerId, fetchMine);
  // Has to come after the hooks, which must run in the same order on each render, signed in or
  // not.
  if (playerId === null) return null;
  // A hosted tournament links to its page in the client. One the player takes part in links to the
  // service, and only if its join code is valid; otherwise its row has no link.
  return (
    <section aria-label="Your tournaments">
      <Panel
        title="Your tournaments"
        padding="none"
        contentClassName="qlmr-events__mine qlmr-low-line"
        actions={<Link to="/tournament/organize">All my tournaments ›</Link>}
      >
        {mine?.map((row) => (
          <ListRow
            key={row.id}
            to={row.role === 'hosting' ? `/tournament/organize/${encodeURIComponent(row.id)}` : null}
            href={
              row.role === 'playing' && isJoinCode(row.joinCode) ? `${SERVER_ORIGIN}/t/${row.joinCode}` : null
            }
            title={row.name}
            meta={
              (row.shopName || row.standing) && (
                <>
                  {row.shopName}
                  {row.shopName && row.standing && ' · '}
                  {row.standing && <span data-role="pinned-standing">{row.standing}</span>}
                </>
              )
            }
            badges={
              <>
                <span className="qlmr-badge qlmr-badge--cyan" data-role="pinned-status">
                  {row.statusLabel}
                </span>
                <span className="qlmr-badge" data-role="pinned-role">
                  {row.role === 'playing' ? 'Playing' : 'Hosting'}
                </span>
              </>
            }
          />
        ))}
      </Panel>
    </section>
  );
}
