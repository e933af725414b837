/*
 * Renders the HTML pages that people open through a tournament's links: the sign-up form, the
 * claim of a handed-over seat, the players' page and the board for a public screen. A route looks
 * up the tournament by join code or by the `t` parameter and passes the result to `show`, which
 * answers for a missing or cancelled one and otherwise wraps the markup from the route's content
 * function. Forms post back to the address they came from, so GET and POST on `/r/:code` belong
 * together. The functions below the routes only read the tournament.
 */
import type { Context } from 'hono';
import { displayPlayerName } from '#shared/account/deleted-players';
import { ALL_HEROES } from '#shared/codex/roster';
import { factionsFor } from '#shared/factions/factions';
import { html, type Markup } from '#shared/lib/markup';
import { formatMoney } from '#shared/lib/money';
import { textOf } from '#shared/lib/texts';
import type { Ground } from '../core/family';
import { page } from '../core/page';
import { Refusal, refusalOf } from '../core/refusal';
import { hasRoom, requireOpenLink } from './player-list';
import { PLAYER_NAME_MAX, signUps } from './sign-ups';
import { playersOf, type Tournament, teamOf } from './tournament';
import { tournamentBook } from './tournament-book';
import { standingRows } from './tournament-record';

/**
 * A string because it goes into a header as it is. The Refresh header makes the browser load the
 * page again, so phones and TVs stay current without a script.
 */
const BOARD_SECONDS = '5';
const NOT_BEGUN = 'The first round hasn’t begun.';

/** Web pages behind the tournament's links, for phones and TVs. */
export function tournamentPages({ http, use }: Ground) {
  const { find, withJoinCode } = use(tournamentBook);
  const { signUpByName } = use(signUps);

  // Calls `content` only for a tournament that exists and isn't cancelled, so the callbacks need
  // no such checks. As the POST route does its work inside the callback, nobody can sign up or
  // claim a seat in a cancelled tournament either.
  function show(c: Context, tournament: Tournament | null, content: (tournament: Tournament) => Markup) {
    if (!tournament)
      return c.html(page('No tournament here', html`<p>Ask the organizer for a new link.</p>`), 404);
    if (tournament.status === 'cancelled')
      return c.html(page(tournament.name, html`<p>This tournament was cancelled.</p>`));
    return c.html(page(tournament.name, content(tournament)));
  }

  /** The entry that an organizer has handed to this phone by a link with a claim code. */
  const handedSeat = (tournament: Tournament, c: Context) =>
    tournament.entrants.find(({ claimCode }) => claimCode !== null && claimCode === c.req.query('seat'));

  // Opening the link changes nothing; a seat is only claimed by pressing the button. The form has
  // no action, so it posts to the same address with its `seat` parameter, which the POST route
  // needs.
  http.get('/r/:code', (c) =>
    show(c, withJoinCode(c.req.param('code')), (tournament) => {
      const seat = handedSeat(tournament, c);
      if (seat) return html`<form method="post"><button>Play as ${seat.name} on this phone</button></form>`;
      // Comes after the seat check, because a handed seat is on the list already and can be
      // claimed even when the list is closed or full.
      const closed = refusalOf(() => requireOpenLink(tournament));
      return closed ? html`<p>${closed.message}</p>` : signUpForm(tournament);
    }),
  );
  http.post('/r/:code', async (c) => {
    // The form has one `hero` field for each hero to bring. Without `all`, only the last of these
    // fields would be kept.
    const { name, hero } = await c.req.parseBody({ all: true });
    return show(c, withJoinCode(c.req.param('code')), (tournament) => {
      // The presence of the parameter decides, not whether its code is still valid. Otherwise
      // somebody with a used link would end up in the sign-up as a new player.
      if (c.req.query('seat') === undefined) return signUp(tournament, name, hero);
      const seat = handedSeat(tournament, c);
      if (!seat) return html`<p>This seat is taken. Ask the organizer for a new link.</p>`;
      // Makes the link work once: a second post with the same code finds no entry and gets the
      // message above.
      seat.claimCode = null;
      return html`<p>The seat of <b>${seat.name}</b> is yours.</p>`;
    });
  });

  function signUp(tournament: Tournament, given: unknown, chosen: unknown): Markup {
    // Brings the field into one shape: no field gives [], a single 'monk' gives ['monk'], and a
    // list stays as it is.
    const heroes = [chosen ?? []].flat();
    try {
      const { name, waitlisted } = signUpByName(tournament, given, heroes);
      const { entryFeeCents } = tournament;
      // Checked before `waitlisted`, since with a fee the player needs to pay at the desk first,
      // whether or not seats are free.
      if (entryFeeCents !== null) {
        return html`<p><b>${name}</b> is on the list. Pay ${formatMoney(entryFeeCents)} at the desk to get a seat.</p>`;
      }
      if (waitlisted) return html`<p>All seats are taken. <b>${name}</b> is on the waiting list.</p>`;
      return html`
        <p><b>${name}</b> is signed up.</p>
        ${tournament.requireApproval && html`<p>The organizer still has to confirm it.</p>`}
        <p><a href="/t/${tournament.joinCode}">See whom you play</a></p>`;
    } catch (error) {
      // Only refusals are meant for the player, who gets the form back with the previous input.
      // Other errors pass on to the caller.
      if (!(error instanceof Refusal)) throw error;
      return html`<p role="alert">${error.message}</p>${signUpForm(tournament, textOf(given), heroes)}`;
    }
  }

  http.get('/t/:code', (c) => {
    // Set before the lookup, so the 404 page and the cancelled page reload themselves as well.
    c.header('Refresh', BOARD_SECONDS);
    return show(c, withJoinCode(c.req.param('code')), playerPage);
  });

  const showBoard = (c: Context, tournament: Tournament | null) => {
    c.header('Refresh', BOARD_SECONDS);
    return show(c, tournament, board);
  };
  http.get('/v/:code', (c) => showBoard(c, withJoinCode(c.req.param('code'))));
  http.get('/m/view.html', (c) => showBoard(c, find(c.req.query('t') ?? '')));

  http.get('/m/tournament.html', (c) =>
    show(
      c,
      find(c.req.query('t') ?? ''),
      () => html`<p>Helpers run the tournament here without an account.</p>`,
    ),
  );
}

/** The sign-up form. After a refusal it contains the previous input. */
function signUpForm(tournament: Tournament, name = '', heroes: readonly unknown[] = []): Markup {
  const { format, gameType, banList } = tournament;
  const factions = factionsFor(gameType);
  // Games with factions offer those instead of heroes. The ban list applies to both, as it holds
  // slugs of either kind.
  const choices = (factions.length > 0 ? factions : ALL_HEROES).filter(
    ({ slug }) => !banList.characters.includes(slug),
  );
  // Matches the previous input by position: with three heroes to bring and ['monk', 'druid']
  // given, the first two are selected again and the third stays at "Choose…". A slug that isn't
  // among the choices selects nothing.
  const hero = (_: unknown, index: number) => html`
    <p><label>Hero ${index + 1} <select name="hero" required>
      <option value="">Choose…</option>
      ${choices.map(({ slug, name }) => html`<option value="${slug}"${slug === heroes[index] && html` selected`}>${name}</option>`)}
    </select></label></p>`;
  // A full tournament still gets the form, because `requireOpenLink` accepts further names for the
  // waiting list.
  return html`
    ${!hasRoom(tournament, 1) && html`<p>All seats are taken. Whoever signs up now waits for one.</p>`}
    <form method="post">
      <p><label>Your name <input name="name" value="${name}" required maxlength="${PLAYER_NAME_MAX}" autocomplete="name"></label></p>
      ${Array.from({ length: format.bring }, hero)}
      <button>Sign up</button>
    </form>`;
}

function standingsTable(tournament: Tournament): Markup {
  const rows = standingRows(tournament);
  if (rows.length === 0) return html`<p>${NOT_BEGUN}</p>`;
  return html`<table>
    <tr><th>#</th><th>Name</th><th>W-L-D</th><th>Points</th><th>Prize</th></tr>
    ${rows.map(
      ({ rank, name, record, points, prize }) =>
        html`<tr><td>${rank}</td><td>${displayPlayerName(name)}</td><td style="white-space: nowrap">${record}</td><td>${points}</td><td>${prize}</td></tr>`,
    )}
  </table>`;
}

/** Current pairings and standings. */
function playerPage(tournament: Tournament): Markup {
  if (tournament.status !== 'active') return standingsTable(tournament);
  return html`${pairings(tournament)}<h2>Standings</h2>${standingsTable(tournament)}`;
}

/** The page for a public screen, as its settings require. */
function board(tournament: Tournament): Markup {
  const { view, rounds, status } = tournament;
  // False unless the tournament is complete, and undefined if it has no standings. In both cases
  // the usual board follows.
  const winner = status === 'complete' && standingRows(tournament)[0];
  if (winner) {
    return html`<p><b>${displayPlayerName(winner.name)} has won.</b></p><h2>Standings</h2>${standingsTable(tournament)}`;
  }
  // Without the check for rounds, `pairings` would print a heading for round 0.
  const showsPairings = view.layout === 'pairings' && view.showMatches && rounds.length > 0;
  return html`
    ${view.pinnedAnnouncement && html`<p><b>${view.pinnedAnnouncement}</b></p>`}
    ${view.layout === 'break' && html`<p>We are on a break.</p>`}
    ${rounds.length === 0 && html`<p>${NOT_BEGUN}</p>`}
    ${showsPairings && pairings(tournament)}
    ${(view.layout === 'standings' || view.showStandings) && html`<h2>Standings</h2>${standingsTable(tournament)}`}
  `;
}

function pairings(tournament: Tournament): Markup {
  // A side is an id, or null for a bye. Teams appear under their team name, single players under
  // their own.
  const sideName = (side: string | null) =>
    side ? displayPlayerName(teamOf(tournament, side)?.name ?? playersOf(tournament, side)[0]?.name) : 'Bye';
  const matches = tournament.rounds.at(-1) ?? [];
  // The check mark needs a second side as well as a result, so a bye never gets one.
  return html`<h2>Round ${tournament.rounds.length}</h2><ul>
    ${matches.map(
      ({ table, sides: [a, b], result }) =>
        html`<li>${table && `Table ${table}: `}${sideName(a)} – ${sideName(b)}${result && b && ' ✓'}</li>`,
    )}
  </ul>`;
}
