/*
 * Draws and runs the form that invites a player to control a screen for some time. The fields
 * write into the `grant` part of the state from `controlOf`, and drawing reads it back. A search
 * fills `found`, picking a result moves that player to `player`, and submitting turns the choice
 * of time into a period with `passWindow` before it is posted. Busy state and messages are filed
 * under the place that `placeOf` gives, so handlers and drawing must use the same one.
 */
import { changeHandler, isBusy, outcome, say } from '#modules/kit/frame/changes';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { library } from '#modules/kit/frame/libraries';
import type { Entered, Sent } from '#modules/kit/frame/page-events';
import { avatar } from '#modules/kit/pieces/avatar';
import { button } from '#modules/kit/pieces/button';
import { checkBox, searchField, selectField, textField } from '#modules/kit/pieces/fields';
import { safeImageUrl } from '#modules/store-hub/kit/asset-urls';
import { btn } from '#modules/store-hub/kit/pieces';
import { screenPath } from '#modules/store-hub/pages/screens/screen-list';
import { screenLimit } from '#modules/store-hub/screen-limits';
import { nowOn, type StoreVisit, storeEvents } from '#modules/store-hub/store-page';
import { isCodeWord, refusalName } from '#shared/api/refusal';
import { REFUSAL_TEXTS } from '#shared/api/refusal-texts';
import type { PassGrant } from '#shared/api/screen-passes';
import { FoundPlayers } from '#shared/api/share-targets';
import { html, type Markup } from '#shared/lib/markup';
import { isRecord, ownValue } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { choices, controlOf, loadPasses } from './control';
import { passWindow, presetWindow, type WindowKind } from './pass-window';

const SEARCH_MIN = 2;
const FOUND_MAX = 8;

const PASS_GRANT_ERROR_TEXTS: Readonly<Record<string, string>> = {
  grantee_is_staff: REFUSAL_TEXTS.grantee_is_staff,
  grantee_not_verified: REFUSAL_TEXTS.grantee_not_verified,
  cannot_grant_self: REFUSAL_TEXTS.cannot_grant_self,
  player_not_found: REFUSAL_TEXTS.player_not_found,
  tournament_ended: 'That tournament has already ended.',
  tournament_not_found: REFUSAL_TEXTS.tournament_not_found,
};

/**
 * Picks the text for a refused grant, from the most specific to the most general: the full screen,
 * a known code, then the HTTP status. The order matters, because a known code that comes with
 * status 400 or 403 must win over the general text for that status.
 */
function grantErrorText({ status, data }: ApiResult): string {
  // A `code` field in the answer comes first, and `refusalName` is used only if that gives no
  // text.
  const said = (isRecord(data) && textOf(data.code)) || refusalName(data);
  if (said === 'pass_cap_reached') {
    return `This screen already has ${screenLimit('MAX_PASSES_PER_SCREEN')} people with control then. Revoke one first.`;
  }
  const known = ownValue(PASS_GRANT_ERROR_TEXTS, said);
  if (known) return known;
  if (status === 429) return 'Too many tries. Wait a minute and try again.';
  // For status 400 the server may send either a code or a sentence. A sentence is shown as it is,
  // while a bare code that isn't in the table would mean nothing to the reader and gets a general
  // text.
  if (status === 400 && said)
    return isCodeWord(said) ? "That didn't work. Check the details and try again." : said;
  return status === 403
    ? 'You do not have permission to give control of screens.'
    : 'Could not give control. Try again.';
}

interface OfScreen {
  sid: string;
}

/**
 * Contains the screen id, so that several open panels keep their messages and busy states apart.
 */
const placeOf = ({ sid }: OfScreen) => `grant ${sid}`;

/**
 * Looks up players for the text in the search field. It runs after a pause in typing, so it reads
 * the current state instead of being given a text.
 */
async function searchGrantees(visit: StoreVisit, sid: string): Promise<void> {
  // The handlers change this object in place and never replace it. That is why `grant.search`
  // after the await below is the text of that later moment and can be compared with `query`.
  const { grant } = controlOf(visit, sid);
  const query = grant.search.trim();
  // Selecting a player has cleared the search before it started.
  if (query.length < SEARCH_MIN) return;
  grant.found = 'searching';
  const path = `/players/search?q=${encodeURIComponent(query)}`;
  const answer = await visit.frame.ask(visit.api('GET', path), `players ${sid}`);
  // Ignore the answer if the search has changed since.
  if (!answer || grant.search.trim() !== query) return;
  // At most `FOUND_MAX` players are kept: of 20 found, the first 8. An answer that can't be read
  // becomes 'failed', whereas an empty list stays a list and is drawn as nobody found.
  grant.found = broughtBy(answer, FoundPlayers)?.slice(0, FOUND_MAX) ?? 'failed';
}

const grantPass = changeHandler<Sent & OfScreen, StoreVisit>({
  place: placeOf,
  // Checks the form from top to bottom and returns either the first error as a text or the request
  // to send.
  send({ sid }, visit) {
    const { grant } = controlOf(visit, sid);
    const { player, takeover, message } = grant;
    if (!player) return 'Pick a person first.';
    if (!takeover && !message) return 'Tick at least one thing they can do.';
    // Null until `loadTournaments` has started, in which case a choice of a tournament ends in the
    // error for a missing one.
    const tournaments = choices(visit).tournaments ?? [];
    // The time is read at submission, so a preset counts from then and not from when the form was
    // drawn. With 'next2h' sent at 18:00, and no host function for presets, the period is 18:00 to
    // 20:00.
    const window = passWindow(grant, { shop: visit.shop, tournaments, now: nowOn(visit) });
    if (typeof window === 'string') return window;
    // `window` brings `startsAt` and `endsAt`, and `tournamentId` only if the period was chosen by
    // tournament.
    const body: PassGrant = { granteeId: player.id, ...window, powers: { takeover, message } };
    return visit.api('POST', screenPath(visit, sid, 'passes'), body);
  },
  failure: grantErrorText,
  refused(answer, visit, { sid }) {
    // Another member has given the last free pass away: reload the list.
    if (refusalName(answer.data) === 'pass_cap_reached') void loadPasses(visit, sid);
    return false;
  },
  done(_, visit, { sid }) {
    // Only the person is cleared. The period and the ticked powers stay for the next invitation.
    controlOf(visit, sid).grant.player = null;
    visit.toast('ok', 'Invitation sent. They need to accept it before they get control.');
  },
  // The new pass takes up a slot, and once the reloaded list is full `passesSection` no longer
  // draws this form.
  reloads: (visit, { sid }) => loadPasses(visit, sid),
});

export const grantEvents = storeEvents()({
  actions: {
    'ctl-pick'({ sid, pid }: OfScreen & { pid: string }, visit) {
      const { grant } = controlOf(visit, sid);
      // `found` can also be null or a status word, and only a list can be searched. If the id
      // isn't in it, nobody is picked.
      const found = Array.isArray(grant.found) ? (grant.found as FoundPlayers) : [];
      grant.player = found.find(({ id }) => id === pid) ?? null;
      // Emptying the search also settles any search still under way: one that hasn't started finds
      // the text too short, and the answer to one already sent no longer matches its query.
      Object.assign(grant, { search: '', found: null });
      // A message such as the one asking to pick a person no longer fits after a choice.
      say(visit, placeOf({ sid }), null);
    },
    'ctl-unpick'({ sid }: OfScreen, visit) {
      controlOf(visit, sid).grant.player = null;
    },
  },
  inputs: {
    'c-q'({ sid, value }: Entered & OfScreen, visit) {
      const { grant } = controlOf(visit, sid);
      grant.search = value;
      const isEnough = value.trim().length >= SEARCH_MIN;
      // While the text is long enough, the previous results stay visible until the next search
      // starts, so the list doesn't vanish at each keystroke. A failure is dropped as soon as the
      // text changes, and so are all results once the text is too short.
      grant.found = isEnough && grant.found !== 'failed' ? grant.found : null;
      // `isEnough` belongs to this keystroke, but `searchGrantees` reads the text when it runs and
      // therefore checks the length again.
      visit.frame.whenQuiet(`players ${sid}`, () => isEnough && searchGrantees(visit, sid));
    },
    'c-start'({ sid, value }: Entered & OfScreen, visit) {
      controlOf(visit, sid).grant.start = value;
    },
    'c-end'({ sid, value }: Entered & OfScreen, visit) {
      controlOf(visit, sid).grant.end = value;
    },
  },
  changes: {
    'c-preset'({ sid, value }: Entered & OfScreen, visit) {
      // The cast relies on the options of this field coming from `windowsFor`, whose values are
      // all of this type.
      controlOf(visit, sid).grant.kind = value as WindowKind;
      // An error about the former period would be misleading beside the new one.
      say(visit, placeOf({ sid }), null);
    },
    'c-tid'({ sid, value }: Entered & OfScreen, visit) {
      controlOf(visit, sid).grant.tournamentId = value;
    },
    'c-takeover'({ sid, checked }: Entered & OfScreen, visit) {
      controlOf(visit, sid).grant.takeover = checked;
    },
    'c-message'({ sid, checked }: Entered & OfScreen, visit) {
      controlOf(visit, sid).grant.message = checked;
    },
  },
  forms: {
    'ctl-give': grantPass,
  },
});

/** The form that gives a player control of the screen for some time. */
export function giveControl(visit: StoreVisit, sid: string): Markup {
  const { grant } = controlOf(visit, sid);
  const { kind, player } = grant;
  const isSending = isBusy(visit, placeOf({ sid }));
  // Several panels can be open at once, and element ids must be unique in the page, hence the
  // screen id in each.
  const id = (name: string) => `${name}-${sid}`;
  return html`
    <form class="qlmr-sh-section" data-key="give" novalidate${grantEvents.form('ctl-give', { sid })}>
      <h4>Give control</h4>
      ${player ? drawPicked(sid, player) : drawSearch(visit, sid)}
      ${selectField({
        name: 'window',
        id: id('window'),
        label: 'For how long',
        value: kind,
        options: windowsFor(visit),
        on: grantEvents.change('c-preset', { sid }),
      })}
      ${
        kind === 'custom' &&
        html`
          <div class="qlmr-sh-line">
            ${textField({ name: 'start', id: id('start'), label: 'Starts', type: 'datetime-local', value: grant.start, on: grantEvents.input('c-start', { sid }) })}
            ${textField({ name: 'end', id: id('end'), label: 'Ends', type: 'datetime-local', value: grant.end, on: grantEvents.input('c-end', { sid }) })}
          </div>`
      }
      ${
        kind === 'tournament' &&
        selectField({
          name: 'tournament',
          id: id('tournament'),
          label: 'Tournament',
          hint: 'Control ends when the tournament does.',
          value: grant.tournamentId,
          options: [
            { value: '', label: 'Choose a tournament' },
            ...(choices(visit).tournaments ?? []).map(({ id: value, name }) => ({
              value,
              label: name || 'Tournament',
            })),
          ],
          on: grantEvents.change('c-tid', { sid }),
        })
      }
      <fieldset class="qlmr-sh-ticks">
        <legend>They can</legend>
        ${checkBox({
          name: 'takeover',
          label: 'Run a tournament takeover',
          checked: grant.takeover,
          on: grantEvents.change('c-takeover', { sid }),
        })}
        ${checkBox({
          name: 'message',
          label: 'Show a message',
          checked: grant.message,
          on: grantEvents.change('c-message', { sid }),
        })}
      </fieldset>
      ${outcome(visit, placeOf({ sid }))}
      <div>${button(isSending ? 'Sending…' : 'Give control', {
        look: 'primary',
        size: 'sm',
        submits: true,
        disabled: isSending,
      })}</div>
    </form>`;
}

/**
 * Lists the periods on offer at this moment. 'Today until close' appears only if the host has a
 * function for presets and that yields a period now, and the tournament option only once at least
 * one unfinished tournament has loaded. The list can therefore change between two drawings.
 */
function windowsFor(visit: StoreVisit): { value: WindowKind; label: string }[] {
  const { tournaments } = choices(visit);
  return [
    { value: 'next2h', label: 'Next 2 hours' },
    { value: 'next4h', label: 'Next 4 hours' },
    ...(library('screens').passPresetWindow && presetWindow('todayUntilClose', visit.shop, nowOn(visit))
      ? [{ value: 'todayUntilClose' as const, label: 'Today until close' }]
      : []),
    { value: 'custom', label: 'Custom' },
    ...(tournaments?.length ? [{ value: 'tournament' as const, label: 'For this tournament' }] : []),
  ];
}

export function drawPerson({ displayName, avatarUrl }: Omit<FoundPlayers[number], 'id'>): Markup {
  // Covers a name that the host's rule turns into nothing, so the row and its avatar still have a
  // label.
  const name = hostRules.displayPlayerName(displayName) || 'Player';
  return html`${avatar({ name, url: safeImageUrl(avatarUrl) })} <b>${name}</b>`;
}

function drawPicked(sid: string, player: FoundPlayers[number]): Markup {
  return html`
    <div class="qlmr-sh-person" data-key="picked">
      ${drawPerson(player)}
      ${btn('Change', { small: true, on: grantEvents.action('ctl-unpick', { sid }) })}
    </div>`;
}

function drawSearch(visit: StoreVisit, sid: string): Markup {
  const { search } = controlOf(visit, sid).grant;
  return html`
    <div class="qlmr-sh-search" data-key="search">
      ${searchField({
        name: 'player',
        id: `player-${sid}`,
        label: 'Search by username',
        value: search,
        on: grantEvents.input('c-q', { sid }),
        control: { placeholder: 'Search by username', spellcheck: 'false' },
      })}
      ${drawFound(visit, sid)}
    </div>`;
}

/**
 * Draws what the search has led to: a hint, a status, the players or nothing.
 */
function drawFound(visit: StoreVisit, sid: string): Markup | Markup[] | false {
  const { search, found } = controlOf(visit, sid).grant;
  const note = (text: string) => html`<p class="qlmr-sh-mut" role="status">${text}</p>`;
  // Checked before `found`, which is null for a single character and would draw nothing. An empty
  // field gets no hint.
  if (search.trim().length === 1) return note(`Type at least ${SEARCH_MIN} characters.`);
  if (found === null) return false;
  if (found === 'searching') return note('Searching…');
  if (found === 'failed') return note('Search failed. Try again.');
  if (found.length === 0) return note('No one found with that name.');
  // The button carries only the player's id. 'ctl-pick' looks the player up in `found` again, so
  // the list drawn and the list searched must be the same one.
  return found.map(
    (player) => html`
      <button type="button" class="qlmr-sh-person" data-key="${player.id}"${grantEvents.action('ctl-pick', { sid, pid: player.id })}>
        ${drawPerson(player)}
      </button>`,
  );
}
