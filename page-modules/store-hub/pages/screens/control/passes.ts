/*
 * Draws who controls a screen now, who did before and how many slots are free, and lets a member
 * revoke a pass. The lists come from the state that `loadPasses` fills, and the form of
 * `giveControl` is added while there is room. After a pass is revoked the lists are loaded again
 * and not edited here, so the section follows what the server says.
 */
import { changeHandler } from '#modules/kit/frame/changes';
import { sendDelete } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { failed } from '#modules/kit/pieces/notices';
import { btn, type PillKind, pill, skeleton } from '#modules/store-hub/kit/pieces';
import { fmtDate, fmtTime } from '#modules/store-hub/kit/texts';
import { loadScreens, screenPath, showAnew } from '#modules/store-hub/pages/screens/screen-list';
import { screenLimit } from '#modules/store-hub/screen-limits';
import { type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { toastedFailure } from '#modules/store-hub/toasted-failure';
import type { ScreenPassRow } from '#shared/api/screen-passes';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { capitalize } from '#shared/lib/texts';
import { controlOf, loadPasses } from './control';
import { drawPerson, giveControl } from './give-control';

const HISTORY_MAX = 10;

interface OfScreen {
  sid: string;
}

interface OfPass extends OfScreen {
  pid: string;
}

/**
 * Finds the name for the question before revoking. The list may be loading or failed by then, or
 * no longer contain the pass, and the question then speaks of 'this person'.
 */
function holderOf(visit: StoreVisit, { sid, pid }: OfPass): string {
  const { passes } = controlOf(visit, sid);
  const pass = typeof passes === 'string' ? undefined : passes.find(({ id }) => id === pid);
  return hostRules.displayPlayerName(pass?.grantee.displayName ?? '') || 'this person';
}

const revokePass = changeHandler<OfPass, StoreVisit>({
  // The place is the pass and not the screen, so each row has its own.
  place: ({ pid }) => `pass ${pid}`,
  ask: (pass, visit) => ({
    message: `Take control away from ${holderOf(visit, pass)}? Anything they started on this screen stops.`,
    yes: 'Revoke',
    danger: true,
  }),
  send: ({ sid, pid }, visit) => sendDelete(visit, screenPath(visit, sid, 'passes', pid)),
  ...toastedFailure('Could not revoke that.'),
  done(_, visit) {
    visit.toast('ok', 'Control revoked.');
    showAnew(visit);
  },
  // Both are needed: the pass leaves the list, and the screen itself may show something else once
  // what its holder started has stopped.
  reloads: (visit, { sid }) => Promise.all([loadPasses(visit, sid), loadScreens(visit)]),
});

export const passesEvents = storeEvents()({
  actions: {
    'ctl-retry'({ sid }: OfScreen, visit) {
      // `loadPasses` doesn't set this itself. Here it replaces the failure notice with the
      // skeleton, whereas the reloads after giving or revoking a pass leave the old list visible
      // until the answer comes.
      controlOf(visit, sid).passes = 'loading';
      return loadPasses(visit, sid);
    },
    'ctl-hist'({ sid }: OfScreen, visit) {
      // The history came along with the passes, so showing it needs no request.
      const control = controlOf(visit, sid);
      control.showsHistory = !control.showsHistory;
    },
    'ctl-revoke': revokePass,
  },
});

/** Current and past passes for the control of a screen. */
export function passesSection(visit: StoreVisit, sid: string): Markup {
  return html`
    <section class="qlmr-sh-section">
      <h4>Control</h4>
      <p class="qlmr-sh-mut">Let someone run a takeover or show a message on this screen for a set time. Up to ${screenLimit('MAX_PASSES_PER_SCREEN')} people at once.</p>
      ${drawPasses(visit, sid)}
    </section>`;
}

function drawPasses(visit: StoreVisit, sid: string): Markup {
  const { passes, history, showsHistory } = controlOf(visit, sid);
  // The two status words have to be dealt with first, as the code after them relies on `passes`
  // being a list.
  if (passes === 'loading') return skeleton(2);
  if (passes === 'failed') {
    return failed(
      'We could not load who has control.',
      passesEvents.action('ctl-retry', { sid }),
      'Try Again',
    );
  }
  // With a limit of 3 and one pass there are two open slots. If there are more passes than the
  // limit allows, the result is 0 and not negative, and neither slots nor the form are drawn.
  const free = Math.max(screenLimit('MAX_PASSES_PER_SCREEN') - passes.length, 0);
  // The button counts the rows that can be shown, not all that were received: of 14 past passes it
  // says 10.
  const past = history.slice(0, HISTORY_MAX);
  return html`
    <ul class="qlmr-sh-passes">
      ${passes.map((pass) => drawPass(sid, pass, true))}
      ${Array.from({ length: free }, () => html`<li class="qlmr-sh-mut">Open slot</li>`)}
    </ul>
    ${free > 0 && giveControl(visit, sid)}
    ${
      past.length > 0 &&
      html`
        <div>${btn(`${showsHistory ? 'Hide' : 'Show'} History (${past.length})`, {
          small: true,
          on: passesEvents.action('ctl-hist', { sid }),
        })}</div>
        ${showsHistory && html`<ul class="qlmr-sh-passes">${past.map((pass) => drawPass(sid, pass, false))}</ul>`}`
    }`;
}

/**
 * A status that isn't listed here gets the 'off' pill.
 */
const PILLS: Readonly<Record<string, PillKind>> = { active: 'online', pending: 'warn', scheduled: '' };

/** In the time zone of this device, like the fields for a custom period. */
const whenText = (instant: string) => `${fmtDate(instant)} ${fmtTime(instant)}`.trim();

/**
 * Draws a row for either list. `isCurrent` keeps the 'Revoke' button out of the history, whatever
 * the rights of the viewer on that pass.
 */
function drawPass(sid: string, pass: ScreenPassRow, isCurrent: boolean): Markup {
  const { id: pid, grantee, status, startsAt, endsAt, powers, tournamentId, tournamentName } = pass;
  // Both powers give 'Takeover + Message', one gives its name alone, and none leaves an empty text
  // that is drawn as 'No powers'.
  const can = [powers.takeover && 'Takeover', powers.message && 'Message'].filter(Boolean).join(' + ');
  return html`
    <li data-key="${pid}">
      <div class="qlmr-sh-person">${drawPerson(grantee)} ${pill(ownValue(PILLS, status) ?? 'off', capitalize(status))}</div>
      <p class="qlmr-sh-mut">${whenText(startsAt)} → ${whenText(endsAt)}</p>
      <p class="qlmr-sh-mut">${can || 'No powers'}${tournamentId && ` · ${tournamentName || 'a tournament'}`}</p>
      ${
        isCurrent &&
        pass.viewerCan.revoke &&
        btn('Revoke', { small: true, on: passesEvents.action('ctl-revoke', { sid, pid }) })
      }
    </li>`;
}
