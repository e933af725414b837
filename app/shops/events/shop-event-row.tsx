/*
 * Shows one event in a shop's list, with a link to its page, its start in the event's time zone
 * and up to three games. Beside the link stand the badges of its tournament or, if it has none,
 * its cost.
 */
import { Link } from 'react-router';
import type { ShopEventSummary } from '#shared/api/shop-events';
import type { ShopRecord } from '#shared/api/shops';
import { formatEventWhen } from '#shared/events/event-when';
import { gameLabel } from '#shared/games/catalog';
import { eventRoute } from '#shared/links/place-routes';
import { costLabel } from '#shared/organizer/event-labels';
import { eventTimeZone } from '#shared/times/zones';
import { TournamentSignUpButton, TournamentUnratedChip } from './linked-tournament';
import './shop-event-row.css';

interface ShopEventRowProps {
  event: ShopEventSummary;
  shop: ShopRecord;
  /** Lower-case join codes of tournaments that are already listed elsewhere on the page, and so need no second link. */
  linkedCodes?: ReadonlySet<string>;
  /**
   * Shows just the time of day, without the date.
   */
  isTimeOnly?: boolean;
}

export function ShopEventRow({ event, shop, linkedCodes, isTimeOnly = false }: ShopEventRowProps) {
  const { id, title, startDate, games, tournament } = event;
  const cost = costLabel(event.cost);
  // Join codes are lowered before the lookup, because `linkedCodes` holds lower-case ones: "AB12"
  // is found as "ab12", and its sign-up button is left out while the badges stay. Without
  // `linkedCodes`, the button is offered for any tournament.
  return (
    <li className="qlmr-events__row" data-shop-event={id}>
      <Link to={eventRoute(id)}>
        <strong>{title}</strong>
        <span>
          {formatEventWhen(startDate, null, eventTimeZone(event, shop), isTimeOnly ? 'time' : 'short')}
        </span>
        <span className="qlmr-events__chips">
          {games.slice(0, 3).map((game) => (
            <span key={game} className="qlmr-badge">
              {gameLabel(game)}
            </span>
          ))}
        </span>
      </Link>
      {tournament ? (
        <span className="qlmr-events__side">
          <TournamentUnratedChip tournament={tournament} />
          {!linkedCodes?.has(tournament.joinCode.toLowerCase()) && (
            <TournamentSignUpButton tournament={tournament} />
          )}
        </span>
      ) : (
        cost && <span className="qlmr-badge">{cost}</span>
      )}
    </li>
  );
}
