/*
 * Draws the panel of tournaments that the viewer plays in, with start, shop, status and standing.
 * `playingPanel` chooses between the loading notice, the error, the rows and the empty notice by
 * what `load` has put into `playing`. Rows link to the player's page instead of opening the
 * console, and the retry button goes through `listEvents`.
 */
import { empty, failed, loading } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { pill } from '#modules/kit/pieces/pill';
import { row } from '#modules/kit/pieces/row';
import { unratedChip } from '#modules/tournament-console/chips';
import type { ConsoleHost } from '#modules/tournament-console/console-host';
import { consoleAbsoluteUrl } from '#modules/tournament-console/console-links';
import { startText, statusLabel } from '#modules/tournament-console/tournament-texts';
import type { TournamentRow, TournamentStanding } from '#shared/api/tournaments';
import { html, type Markup } from '#shared/lib/markup';
import { viewerTimeZone } from '#shared/times/zones';
import type { Lists } from './list';
import { listEvents } from './list-events';

/** Tournaments with any other status are hidden from their players. */
const SHOWN_STATUSES: readonly string[] = ['registration', 'active', 'complete', 'cancelled'];

export function playingPanel(lists: Lists): Markup {
  return panel({ title: 'Playing', key: 'playing' }, drawRows(lists));
}

function drawRows({ console, playing: { rows, error } }: Lists): Markup | Markup[] {
  if (!rows) return loading();
  if (error) return failed(error, listEvents.action('load-again', { section: 'playing' }));
  // Tournaments without a name are left out here, and if no others remain, the empty notice
  // appears. The hosting panel shows its own as "Untitled".
  const named = rows.filter(({ name }) => name !== '');
  if (named.length > 0) return named.map((tournament, index) => drawRow(tournament, console.host, index));
  return empty(
    'You are not in a tournament yet. Ask the host for a join code, or open their link, to sign up.',
  );
}

function drawRow(tournament: TournamentRow, host: ConsoleHost, index: number): Markup {
  const { id, name, status, startsAt, hostShop, standing } = tournament;
  // Players see the start in their own time zone. Without a start the text is left out, whereas
  // the hosting panel calls `startText` in any case.
  const when = startsAt && startText(tournament, viewerTimeZone());
  return row({
    key: id || index,
    title: name,
    href: playerAddress(tournament, host),
    meta: [when, hostShop?.name].filter(Boolean).join(' · '),
    badges: html`${unratedChip(tournament)}${SHOWN_STATUSES.includes(status) && pill(statusLabel(status))}`,
    right: standing && html`<span>${standingText(standing)}</span>`,
  });
}

/** The page where the player follows their own matches; "" if there is none. */
function playerAddress({ joinCode }: TournamentRow, host: ConsoleHost): string {
  // A code that passes consists of six ASCII letters or digits, so it can go into the path without
  // encoding. "AB-12c" fails because of its hyphen.
  if (!/^[a-z0-9]{6}$/i.test(joinCode)) return '';
  const path = `/t/${joinCode}`;
  // A link from the host takes precedence. Otherwise the desktop gets an absolute address, and
  // other hosts get the bare path.
  return host.link('playerDashboard', joinCode) || (host.isDesktop ? consoleAbsoluteUrl(host, path) : path);
}

/** "3-1 · 9 pts · Rank #2" */
export function standingText(standing: TournamentStanding): string {
  const { wins, losses, draws, matchPoints, rank, dropped, approved } = standing;
  // Draws are added only if there are some: 3 wins, 1 loss, 1 draw, 9 points and rank 0 give
  // "3-1-1 · 9 pts". The rank is missing there because the filter drops false parts.
  return [
    [wins, losses, ...(draws > 0 ? [draws] : [])].join('-'),
    `${matchPoints} pts`,
    rank > 0 && `Rank #${rank}`,
    dropped ? 'Dropped' : !approved && 'Awaiting approval',
  ]
    .filter(Boolean)
    .join(' · ');
}
