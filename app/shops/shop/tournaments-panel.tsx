/*
 * Renders the tournaments held at a shop as a list of cards. The panel maps the rows it is given
 * and keeps no state, so a card changes only with its props. What a card offers follows from the
 * tournament's status, which decides both the badge and the link.
 */
import type { ShopRecord, ShopTournamentRow } from '#shared/api/shops';
import { formatEventWhen } from '#shared/events/event-when';
import { entryChip, seatsLabel } from '#shared/organizer/event-labels';
import { GLOSSARY } from '#shared/organizer/glossary';
import { tournamentShortLink, tournamentStatusBadge } from '#shared/shops/shop-tournaments';
import { eventTimeZone } from '#shared/times/zones';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { Panel } from '../../core/kit/layout/panel';

interface TournamentsPanelProps {
  shop: ShopRecord;
  tournaments: readonly ShopTournamentRow[];
}

/**
 * Keeps the order of `tournaments`. The React key joins code and name, so two rows that share a
 * code but differ in name remain separate cards.
 */
export function TournamentsPanel({ shop, tournaments }: TournamentsPanelProps) {
  return (
    <Panel title="Tournaments here">
      <ul className="qlmr-shop__list">
        {tournaments.map((tournament) => (
          <ShopTournamentCard
            key={`${tournament.code} ${tournament.name}`}
            tournament={tournament}
            shop={shop}
          />
        ))}
      </ul>
    </Panel>
  );
}

/**
 * Needs the shop as well as the tournament, because the time zone of the start time is worked out
 * from both. Start time, status badge, entry chip and link are each left out if their value is
 * missing.
 */
function ShopTournamentCard({ tournament, shop }: { tournament: ShopTournamentRow; shop: ShopRecord }) {
  const { name, status, code, startsAt, entryType, players, maxPlayers, verified } = tournament;
  // May be empty for a status, in which case no badge is rendered.
  const badge = tournamentStatusBadge(status);
  // Without a link the card has no button. A link of kind `signup` is accented in gold, any other
  // in cyan, and its path is relative to the server's origin, not to this page.
  const link = tournamentShortLink(status, code);
  return (
    <li data-tournament-card={status}>
      <div>
        <strong>{name}</strong>
        {startsAt && <span>{formatEventWhen(startsAt, null, eventTimeZone(tournament, shop), 'short')}</span>}
        <span className="qlmr-shop__badges">
          {badge && <span className={`qlmr-badge qlmr-badge--${badge.tone}`}>{badge.label}</span>}
          {entryType && (
            <span
              className={entryType === 'paid' ? 'qlmr-badge qlmr-badge--gold' : 'qlmr-badge'}
              data-entry-chip
            >
              {entryChip(tournament)}
            </span>
          )}
          <span className="qlmr-badge">{seatsLabel(players, maxPlayers)}</span>
          {!verified && <span className="qlmr-badge">{GLOSSARY.statusAwaitingShop}</span>}
        </span>
      </div>
      {link && (
        <a
          className="qlmr-btn"
          data-accent={link.kind === 'signup' ? 'gold' : 'cyan'}
          href={SERVER_ORIGIN + link.path}
          target="_blank"
          rel="noopener noreferrer"
        >
          {link.label}
        </a>
      )}
    </li>
  );
}
