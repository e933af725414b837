/*
 * Draws a running tournament over the whole screen: pairings, standings, a bracket, or standings
 * beside the ads during a break. `renderTakeover` picks the content by mode and hands the finished
 * areas to `renderStage`. Pairings and standings share `listHtml`, which cuts and pages the list
 * and calls a row function for each entry, while the bracket is drawn by a module that the host
 * installs. One `now` drives both the round clock and the page, so they agree within a drawing.
 */
import { hostNameRules } from '#shared/account/host-name-rules';
import type { bracketRenderModule } from '#shared/displays/bracket/page-module';
import type { Display } from '#shared/displays/model/display-model';
import type {
  DisplayPairing,
  DisplayStanding,
  DisplayTournament,
} from '#shared/displays/model/display-tournament';
import { classNames } from '#shared/lib/class-names';
import { html, type Markup, trustedMarkup } from '#shared/lib/markup';
import { installedModule } from '#shared/lib/qlmr';
import { pageBracket } from './page-bracket';
import { type PageSlice, pageRows, rowsPerPage } from './page-rows';
import { blockLimit, bodyHtml, emptyHtml, labelHtml } from './parts';
import { playlistHtml } from './playlist';
import { areaHtml, renderHead, renderStage } from './stage';
import { THEME_TEXTS } from './theme-texts';
import { timerText } from './timer-text';

const LIST_MAX = 64;
/** Longer lists are drawn with smaller rows. */
const ROOMY_ROWS = 6;

/**
 * The length of the longest time, such as "Paused 1:02:05". A longer text is a sentence about the end of the round,
 * which needs more room.
 */
const CLOCK_MAX = 14;

/**
 * `now` must be a real time in epoch milliseconds, because a constant would stop the clock and the
 * page changes. `adIndex` is passed on to the playlist unchecked.
 */
interface TakeoverContext {
  now: number;
  adIndex: unknown;
}

/** Draws a tournament instead of the screen's own layout. */
export function renderTakeover(
  display: Display,
  { mode, tournament }: NonNullable<Display['takeover']>,
  { now, adIndex }: TakeoverContext,
): string {
  const isBreak = mode === 'break';
  // Built once, but placed by mode: lists show it below their label, and the bracket has no such
  // place, so its header takes it.
  const status = statusHtml(tournament, now);
  // A break also ends up with the standings. For a bracket this choice is not used.
  const list = mode === 'pairings' ? pairingsHtml : standingsHtml;
  const content =
    mode === 'bracket' ? bracketHtml(display, tournament, now) : list(display, tournament, now, status);
  const block = isBreak ? 'standings' : mode;
  return renderStage(display, {
    template: isBreak ? 'break' : 'takeover',
    classes: classNames('sd-takeover', `sd-tk-${mode}`, tournament.demo && 'sd-demo'),
    areas: [
      renderHead(display, mode === 'bracket' ? status : undefined),
      areaHtml('a', html`<section class="sd-blk sd-b-${block}">${content}</section>`),
      isBreak &&
        areaHtml(
          'b',
          html`<section class="sd-blk sd-b-ad_playlist">${playlistHtml(display, adIndex)}</section>`,
        ),
    ],
    extra: tournament.demo && html`<div class="sd-demo-rb"><span>DEMO</span></div>`,
  });
}

function statusHtml({ name, roundLabel, timer }: DisplayTournament, now: number): Markup {
  const clock = timerText(timer, now);
  // "Paused 1:02:05" has exactly 14 characters and keeps the normal style, as does "TIME — 3
  // turns". Only a longer text gets the other class.
  const classes = classNames('sd-tm', clock.length > CLOCK_MAX && 'sd-ends');
  return html`<div class="sd-tstat"><b>${name}</b><span>${roundLabel}</span>${clock && html`<span class="${classes}">${clock}</span>`}</div>`;
}

function pageText({ page, pages }: PageSlice<unknown>): string {
  return `Page ${page} of ${pages}`;
}

function pairingsHtml(
  display: Display,
  { pairings }: DisplayTournament,
  now: number,
  status: Markup,
): Markup {
  return listHtml(display, 'pairings', pairings, now, status, {
    empty: 'Pairings post when the round starts',
    row: pairingRow,
  });
}

function standingsHtml(
  display: Display,
  { standings }: DisplayTournament,
  now: number,
  status: Markup,
): Markup {
  return listHtml(display, 'standings', standings, now, status, {
    empty: 'Standings post after the first round',
    row: standingRow,
  });
}

/**
 * `place` is the zero-based position in the whole list, not on the page, so rows keep their place
 * when pages change.
 */
function listHtml<T>(
  display: Display,
  block: 'pairings' | 'standings',
  all: readonly T[],
  now: number,
  status: Markup,
  { empty, row }: { empty: string; row: (entry: T, place: number) => Markup },
): Markup {
  const head = html`${labelHtml(THEME_TEXTS[display.theme][block])}${status}`;
  // An empty list still gets its label and the round clock, so the screen shows that the
  // tournament is on.
  if (all.length === 0) return html`${head}${bodyHtml(emptyHtml(empty))}`;
  // The list is cut before it is paged, so the number of pages counts only entries that can
  // appear.
  const list = all.slice(0, blockLimit(undefined, display.blocks[block].max, LIST_MAX));
  const perPage = rowsPerPage(display.orientation, display.textSize);
  const slice = pageRows(list, perPage, now);
  // With 14 rows per page, the third page starts at place 28.
  const start = (slice.page - 1) * perPage;
  // The row size depends on the whole list, not on the page. A last page with 2 of 30 entries
  // therefore looks like the full pages before it.
  return html`${head}${slice.pages > 1 && html`<div class="sd-pg sd-ins">${pageText(slice)}</div>`}${bodyHtml(
    slice.rows.map((entry, index) => row(entry, start + index)),
    classNames('sd-ins', list.length > ROOMY_ROWS && 'sd-dense'),
  )}`;
}

/**
 * A missing table number marks a bye, whose opponent is a dash. At a numbered table, an empty
 * second name is shown as "Bye" and an empty first name as "TBD".
 */
function pairingRow({ table, a, b, result }: DisplayPairing): Markup {
  const isBye = table === null;
  const playerHtml = (name: string, side: 'a' | 'b') => {
    // A draw or an open match gives neither player a class for winning or losing.
    const isDecided = result === 'a' || result === 'b';
    const outcome = isDecided && (result === side ? 'sd-won' : 'sd-lost');
    return html`<span class="${classNames('sd-nm', outcome)}">${name}</span>`;
  };
  // The sign comes last in the row, and its arrow points to the winner's side: left for `a`, right
  // for `b`.
  const sign = { a: '◀', b: '▶', draw: '=' };
  return html`<div class="sd-row sd-pr"><span class="sd-tb">${isBye ? 'Bye' : `Table ${table}`}</span>${playerHtml(
    hostNameRules.displayPlayerName(a) || 'TBD',
    'a',
  )}<span class="sd-vs">vs</span>${playerHtml(
    isBye ? '—' : hostNameRules.displayPlayerName(b) || 'Bye',
    'b',
  )}<span class="sd-rs">${result && sign[result]}</span></div>`;
}

/**
 * The highlighting follows `place`, not `rank`: with a shared first rank, still only one row is
 * marked as first, and the next two as top.
 */
function standingRow({ rank, name, record, points }: DisplayStanding, place: number): Markup {
  const classes = classNames(
    'sd-row',
    'sd-st',
    place === 0 && 'sd-first',
    (place === 1 || place === 2) && 'sd-top',
  );
  return html`<div class="${classes}"><span class="sd-rk">${rank}</span><span class="sd-nm">${hostNameRules.displayPlayerName(name) || 'TBD'}</span><span class="sd-rec">${record}</span><span class="sd-pts">${points}</span></div>`;
}

function bracketHtml(
  { orientation }: Display,
  { stage, groups, bracket }: DisplayTournament,
  now: number,
): Markup {
  const variant = orientation === 'portrait' ? 'tv-portrait' : 'tv-landscape';
  const { renderBracket, renderGroups } = installedModule<typeof bracketRenderModule>('bracketRender');
  const nothing = bodyHtml(emptyHtml('The bracket posts when play begins'));
  // Without the host's renderer, the screen shows the same notice as before the first match
  // instead of failing.
  if (!renderBracket || !renderGroups) return nothing;
  const hasGroups = groups !== null && groups.length > 0;
  // Groups are shown during the group stage, and later for as long as there is no bracket to
  // replace them.
  if (hasGroups && (stage === 'groups' || !bracket)) {
    const markup = renderGroups(groups, { variant });
    return markup ? bodyHtml(hostHtml(markup)) : nothing;
  }
  // `slice` is null if the bracket fits as a whole. Otherwise `shown` contains only the current
  // page, so the renderer must get it and not `bracket`.
  const { bracket: shown, slice } = pageBracket(bracket, orientation, now);
  const isPaged = slice !== null && slice.pages > 1;
  const markup = renderBracket(shown, { variant });
  if (!markup) return nothing;
  return bodyHtml(
    html`${hostHtml(markup, isPaged)}${
      isPaged && html`<div class="sd-pg sd-pg-strip">${pageText(slice)}</div>`
    }`,
  );
}

/**
 * Text put into an `html` template is escaped, which would show the renderer's tags as text. Pass
 * only the output of `renderGroups` or `renderBracket` here, because it is inserted as it is.
 */
function hostHtml(markup: string, isPaged = false): Markup {
  return html`<div class="${classNames('sd-br-host', isPaged && 'sd-bw-pg')}">${trustedMarkup(markup)}</div>`;
}
