/*
 * Draws the panel of tournaments that the viewer hosts, with a button for creating another.
 * Tournaments outside a store hub get a row each, which opens them in the console; the others are
 * grouped by shop into one row per shop. The panel keeps no state: it reads `hosting` from
 * `Lists`, and its buttons name actions that `listEvents` carries out.
 */
import { button } from '#modules/kit/pieces/button';
import { empty, failed, loading } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { row } from '#modules/kit/pieces/row';
import { entryBadge, unratedChip } from '#modules/tournament-console/chips';
import { startText, statusLabel } from '#modules/tournament-console/tournament-texts';
import type { TournamentRow } from '#shared/api/tournaments';
import { groupBy } from '#shared/lib/lists';
import { html, type Markup } from '#shared/lib/markup';
import { countText } from '#shared/lib/texts';
import type { Lists } from './list';
import { listEvents as on } from './list-events';

export function hostingPanel(lists: Lists): Markup {
  const actions = button('New tournament', { look: 'primary', icon: 'plus', on: on.action('go-create') });
  return html`
    <div data-section="hosting" data-key="hosting">
      ${panel({ title: 'Hosting', actions }, drawRows(lists))}
    </div>`;
}

function drawRows({ console, hosting: { rows, error } }: Lists): Markup {
  // `load` sets `rows` to a list even when it fails, so a failed section passes this check and
  // reaches the error below.
  if (!rows) return loading();
  if (error) return failed(error, on.action('load-again', { section: 'hosting' }));
  const own = rows.filter(({ storeHub }) => !storeHub);
  // A store hub tournament without a shop id is in neither `own` nor `byShop`, and doesn't count
  // against the empty notice.
  const byShop = groupBy(
    rows.filter(({ storeHub, hostShop }) => storeHub && hostShop?.id),
    ({ hostShop }) => hostShop?.id ?? '',
  );
  const nothing = own.length === 0 && byShop.size === 0;
  return html`
    ${own.map(drawRow)}
    ${[...byShop].map(([shopId, tournaments]) =>
      drawShop(shopId, tournaments, console.host.link('storeHubTournaments', shopId)),
    )}
    ${nothing && empty('You are not hosting a tournament yet. Choose New tournament to set one up.')}`;
}

function drawRow(tournament: TournamentRow): Markup {
  const { id, name, status, playerCount, playerCap, role } = tournament;
  const meta = [
    startText(tournament),
    playerCap ? `${playerCount}/${playerCap} players` : `${playerCount} players`,
    tournament.formatName,
    role,
  ];
  // Empty parts of `meta` are dropped. With 3 players and a cap of 8 it says "3/8 players",
  // without a cap "3 players".
  return row({
    key: id,
    title: name || 'Untitled',
    meta: meta.filter(Boolean).join(' · '),
    badges: html`
      ${unratedChip(tournament)}
      ${pill(statusLabel(status), { tone: status === 'cancelled' ? 'red' : undefined })}
      ${entryBadge(tournament)}`,
    on: on.action('open-tournament', { id }),
  });
}

/** Tournaments of a shop are managed in its store hub, so this is a single row that links there. */
function drawShop(shopId: string, tournaments: readonly TournamentRow[], href: string): Markup {
  // The first tournament of the group gives the shop its name, even if later ones have another.
  const count = tournaments.length;
  return row({
    key: `shop-${shopId}`,
    title: `${countText(count, 'tournament')} at ${tournaments[0]?.hostShop?.name || 'your shop'}`,
    action: href && button('Open Store Hub', { size: 'sm', href }),
  });
}
