/*
 * Lists the viewer's live demos and lets the viewer end them. The rows are kept per visit, while
 * errors stay in the shared loading state, so drawing combines the two. Loading replaces the rows
 * only when a usable answer arrives.
 */
import { sendDelete } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { icon } from '#modules/kit/pieces/icon';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { decision } from '#modules/organizer-hub/admin/decision';
import { failureOf, loadSection } from '#modules/organizer-hub/admin/loading';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubChip, TOURNAMENT_STATUS_LABELS } from '#modules/organizer-hub/hub-pieces';
import { DemoTournamentRow } from '#shared/api/demo-tournaments';
import { epochMsOrNull, HOUR_MS } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { givenList } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { isTeamPreset, presetDisplayName } from './demo-presets';

/**
 * Null means not loaded yet and draws a placeholder. An empty array means that there are no demos
 * and draws a hint.
 */
const mine = kept((_: Visit) => ({ demos: null as readonly DemoTournamentRow[] | null }));

export async function loadDemos(visit: Visit): Promise<void> {
  const demos = await loadSection(visit, '/tournament/demo/mine', {
    schema: givenList(DemoTournamentRow),
    failure: 'Could not load your demos',
  });
  if (demos) mine(visit).demos = demos;
}

const on = pageEvents<Visit>()({
  actions: {
    'ad-demo-reload'(_, visit) {
      // The placeholder needs both the rows and the error to be gone. The rows are cleared here,
      // and loadSection clears the error before it sends the request.
      mine(visit).demos = null;
      return loadDemos(visit);
    },
    'ad-demo-end': decision<{ id: string; name: string }>({
      ask: ({ name }) => ({
        message: `End the demo "${name}"? It is removed now, and any TV it took over goes back to its schedule.`,
        yes: 'End demo',
      }),
      send: ({ id }, { host }) => sendDelete(host, `/tournament/tournaments/${encodeURIComponent(id)}`),
      failure: 'Could not end the demo',
      // A 403 concerns only this demo, so it must not close the whole section.
      refused: () => false,
      done: 'Demo ended.',
      reload: loadDemos,
    }),
  },
});

export const myDemosEvents = on;

/** If loading fails, only this list shows the error: the form above keeps its values. */
export function drawDemos(visit: Visit): Content {
  // Old rows stay below the error if a later load fails, because the two are drawn independently.
  const { demos } = mine(visit);
  const failure = failureOf(visit);
  return html`
    ${failure && failed(failure, on.action('ad-demo-reload'), 'Try Again')}
    ${!demos && !failure && skeleton()}
    ${demos?.length === 0 && empty('No live demos. Build one above.')}
    ${demos?.map((row) => drawDemo(row, visit))}`;
}

function drawDemo(demo: DemoTournamentRow, visit: Visit): Markup {
  const { id, name, shopName, preset, status, size, round, expiresAt, autoplay } = demo;
  // An odd size rounds down, so 9 players would show as 4 teams.
  const teams = isTeamPreset(preset) ? ` · ${Math.floor(size / 2)} teams` : '';
  // If the host gives no link, the row is drawn without the console button.
  const console = visit.host.link('tournamentConsole', id);
  return html`
    <article class="qlmr-oh-player" data-key="${id}">
      <div class="qlmr-oh-player__about">
        <b>${icon('trophy')} ${name || 'Demo'}</b>
        <p class="qlmr-oh-note">${[shopName, size > 0 && `${size} players${teams}`, presetDisplayName(preset)].filter(Boolean).join(' · ')}</p>
        <div class="qlmr-oh-chips">
          ${hubChip(ownValue<string>(TOURNAMENT_STATUS_LABELS, status) ?? '', 'cat')}
          ${round > 0 && hubChip(`Round ${round}`, 'count')}
          ${hubChip(endText(expiresAt), 'warn')}
          ${autoplay && hubChip(`Auto-play ${autoplay.seconds} s`, 'count')}
        </div>
      </div>
      <div class="qlmr-oh-player__controls" role="group" aria-label="${name}">
        ${console && html`<a class="qlmr-btn qlmr-btn--sm" href="${console}">Open Console</a>`}
        ${button('End', { size: 'sm', accent: 'red', on: on.action('ad-demo-end', { id, name: name || 'Demo' }) })}
      </div>
    </article>`;
}

/**
 * Returns "" for a missing or unreadable date, "Expired" once the time has come, and otherwise the
 * hours left.
 */
function endText(expiresAt: string): string {
  // An unreadable date becomes NaN, because null would count as 0 in the subtraction and look like
  // a demo that expired long ago.
  const left = (epochMsOrNull(expiresAt || null) ?? Number.NaN) - serviceNow();
  if (Number.isNaN(left)) return '';
  // Rounding up keeps the text from saying 0 h: 90 minutes left give 2 h, and one minute left
  // gives 1 h.
  return left <= 0 ? 'Expired' : `Ends in ${Math.ceil(left / HOUR_MS)} h`;
}
