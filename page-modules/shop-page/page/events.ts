/*
 * Builds the part of the shop page with tonight's events, the tournaments and the later events, as
 * markup only. `whatIsOn` divides the shown events between tonight and later, picks the listed
 * tournaments and hands their join codes to `eventRow`, so that a tournament with its own card
 * gets no second button beside its event. `tournamentCard` and `eventRow` both ask
 * `tournamentShortLink` for an address and pass a result to `wayIn`, which turns it into the
 * button. Times are worded in the zone that `eventTimeZone` gives for the event or tournament and
 * its shop.
 */
import { costText, dayBlock, entryText, seatsText, whenText } from '#modules/kit/frame/event-words';
import { library } from '#modules/kit/frame/libraries';
import { term } from '#modules/kit/frame/term';
import {
  actionButton,
  chip,
  icon,
  linkButton,
  section,
  shownEvents,
  tournamentStatus,
} from '#modules/shop-page/blocks';
import { gameName, samplePill } from '#modules/shop-page/installed';
import type { ShopPageOptions } from '#modules/shop-page/options';
import { safePath } from '#modules/shop-page/safe-addresses';
import type { ShopEventSummary } from '#shared/api/shop-events';
import type { ShopRecord, ShopTournamentsAnswer } from '#shared/api/shops';
import { html, type Markup } from '#shared/lib/markup';
import { costLabel, entryChip, seatsLabel } from '#shared/organizer/event-labels';
import { isTonight } from '#shared/shops/shop-texts';
import {
  isJoinCode,
  isListedTournament,
  type TournamentLink,
  tournamentShortLink,
} from '#shared/shops/shop-tournaments';
import { eventTimeZone } from '#shared/times/zones';

type ShopTournament = ShopTournamentsAnswer['tournaments'][number];

/** With this many events or more, a button leads to the host's own page for them. */
const EVENTS_SHOWN = 5;

/**
 * A status that `tournamentStatus` doesn't know gives no chip, so the raw status word is not shown
 * to visitors.
 */
function statusChip(status: string): Markup | undefined {
  const known = tournamentStatus(status);
  return known ? chip(known.label, known.class) : undefined;
}

/** A button that leads to the tournament, to sign up or to watch. */
function wayIn({ kind, path }: TournamentLink, watchLook: string, size = ''): Markup {
  // `size` is joined directly to the class name, so it must begin with a space, as ' sp-btn--sm'
  // does. `watchLook` applies only to the button for watching; signing up is gold in both places.
  return kind === 'signup'
    ? linkButton(term('signUp'), path, `sp-btn--gold${size}`)
    : linkButton(term('watchStandings'), path, watchLook + size);
}

function tournamentCard(row: ShopTournament, shop: ShopRecord): Markup {
  const { name, status, code, startsAt, entryType, players, maxPlayers, verified } = row;
  // Without a link for this status and code, the card is drawn without a button.
  const link = tournamentShortLink(status, code);
  const entryLook = `sp-chip--line sp-chip--entry${entryType === 'paid' ? ' sp-chip--gold' : ''}`;
  return html`<article class="sp-tcard" data-sp-tournament="${status}">
    <div class="sp-tcard__main">
      <h3 class="sp-tcard__name">${name}</h3>
      ${
        startsAt &&
        html`<p class="sp-tcard__when">${icon('calendar', 13)}${whenText(startsAt, null, eventTimeZone(row, shop), 'short')}</p>`
      }
      <div class="sp-chips">
        ${statusChip(status)}${entryType && chip(entryText(row, entryChip), entryLook)}${chip(seatsText(players, maxPlayers, seatsLabel), 'sp-chip--line')}
        ${!verified && chip(term('statusAwaitingShop'), 'sp-chip--muted')}
      </div>
    </div>
    ${link && html`<div class="sp-tcard__cta">${wayIn(link, 'sp-btn--cyan')}</div>`}
  </article>`;
}

interface RowOptions {
  eventHref: ShopPageOptions['eventHref'];
  shop: ShopRecord;
  /**
   * Lower-case join codes of tournaments that have their own card with a button, so that their events don't need one.
   */
  listedCodes: ReadonlySet<string>;
  /**
   * True in the "Tonight" list, where the heading already gives the day and the row shows only the
   * time.
   */
  isToday: boolean;
}

function eventRow(event: ShopEventSummary, { eventHref, shop, listedCodes, isToday }: RowOptions): Markup {
  const { id, title, games, tournament, cost, isSample } = event;
  const clock = eventTimeZone(event, shop);
  // The date block and the time beside it use the same clock. With different zones, an event near
  // midnight could show two different days.
  const day = dayBlock(event.startDate, null, clock);
  const line = (text: string) => text && chip(text, 'sp-chip--line');
  // The first three games are taken before their names are looked up, so one without a name still
  // uses up a place. An event with a tournament takes its other chips from that, and its own cost
  // is not shown.
  const chips = [
    ...games
      .slice(0, 3)
      .map(gameName)
      .filter(Boolean)
      .map((game) => chip(game, 'sp-chip--game')),
    tournament
      ? [
          statusChip(tournament.status),
          line(entryText(tournament, entryChip)),
          line(seatsText(tournament.count, tournament.cap, seatsLabel)),
        ]
      : line(costText(cost, costLabel)),
  ].filter(Boolean);
  // Codes are compared in lower case, so an event with "AB12cd" matches a listed "ab12CD". The
  // link below still gets the code as it was written.
  const isListed = listedCodes.has(tournament?.joinCode.toLowerCase() ?? '');
  const link = tournament && !isListed && tournamentShortLink(tournament.status, tournament.joinCode);
  // The button stands beside the row's link and not inside it, because HTML doesn't allow a link
  // within a link.
  return html`<div class="sp-ev">
    <a class="sp-ev__link" href="${safePath(eventHref?.(event)) || '#'}" data-sp-event="${id}" aria-label="View details for ${title}">
      ${day && html`<span class="sp-ev__date" aria-hidden="true"><b>${day.day}</b><i>${day.month}</i></span>`}
      <span class="sp-ev__body">
        <span class="sp-ev__title">${title}${samplePill(isSample)}</span>
        <span class="sp-ev__when">${whenText(event.startDate, null, clock, isToday ? 'time' : 'short')}</span>
        ${chips.length > 0 && html`<span class="sp-chips">${chips}</span>`}
      </span>
      <span class="sp-ev__chev" aria-hidden="true">${icon('chev', 16)}</span>
    </a>
    ${link && html`<div class="sp-ev__cta">${wayIn(link, 'sp-btn--ghost', ' sp-btn--sm')}</div>`}
  </div>`;
}

/** Tonight's events, the tournaments and all upcoming events. */
export function whatIsOn(
  shop: ShopRecord,
  tournaments: readonly ShopTournament[],
  now: Date,
  { eventHref, onSeeAllEvents, onCreateEvent }: ShopPageOptions,
): Markup {
  const events = shownEvents(shop.events, now);
  // If the host's events library has no `formatEventWhen`, no event counts as tonight and they all
  // go to the "Events" section.
  const canTell = library('events').formatEventWhen !== undefined;
  const tonight = events.filter(
    (event) => canTell && isTonight(event.startDate, eventTimeZone(event, shop), now),
  );
  // Compares the event objects themselves, so no event is lost or shown in both lists, even if two
  // share an id.
  const later = events.filter((event) => !tonight.includes(event));
  const listed = tournaments.filter(isListedTournament);
  // Codes that are not join codes are left out, so they can't take the button away from an event.
  const listedCodes = new Set(listed.map(({ code }) => code.toLowerCase()).filter(isJoinCode));
  const rows = (shown: readonly ShopEventSummary[], isToday: boolean) =>
    html`<div class="sp-evlist">${shown.map((event) => eventRow(event, { eventHref, shop, listedCodes, isToday }))}</div>`;

  // Counts only the later events. With 7 of them and a handler, 5 rows and "See all events (7)"
  // show; with exactly 5, all rows and the button show. Without a handler nothing is cut, since
  // the visitor would have no way to the rest.
  const isCut = later.length >= EVENTS_SHOWN && Boolean(onSeeAllEvents);
  const wide = 'sp-btn--ghost sp-btn--block';
  const create =
    shop.viewerCan.includes('event.create') &&
    onCreateEvent &&
    actionButton(term('createEvent'), 'create-event', wide, { icon: icon('plus') ?? undefined });

  // The "Events" section also appears when there is nothing at all, to say so. If tonight's events
  // are the only ones, it is left out together with its buttons.
  return html`
    ${tonight.length > 0 && section('Tonight', { icon: 'flame', block: 'tonight' }, rows(tonight, true))}
    ${
      listed.length > 0 &&
      section(
        'Tournaments here',
        { icon: 'trophy', block: 'tournaments' },
        html`<div class="sp-tlist">${listed.map((row) => tournamentCard(row, shop))}</div>`,
      )
    }
    ${
      (later.length > 0 || tonight.length === 0) &&
      section('Events', { icon: 'calendar', block: 'events' }, [
        later.length > 0
          ? rows(isCut ? later.slice(0, EVENTS_SHOWN) : later, false)
          : html`<p class="sp-empty">No upcoming events listed.</p>`,
        isCut && actionButton(`See all events (${later.length})`, 'see-all-events', wide),
        create,
      ])
    }
  `;
}
