/*
 * Draws the shop screens that the viewer holds a pass for, and handles taking over a screen,
 * releasing it and setting or clearing its message. Edits in the fields go into a draft for each
 * pass, and nothing is sent until a button is pressed. An action then finds the pass in the inbox
 * again, reads the draft where it needs one, and sends the request. The inbox is the source of the
 * passes and is reloaded after changes. The place "pass" plus the id ties a request to the busy
 * state and outcome shown in its section.
 */
import { changeHandler, isBusy, outcome } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { selectField, textField } from '#modules/kit/pieces/fields';
import { panel } from '#modules/kit/pieces/panel';
import type { Visit } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import type { HubTournament } from '#shared/api/organizer-hub';
import type { ScreenPass } from '#shared/api/screen-passes';
import { SCREEN_MESSAGE_MAX } from '#shared/displays/screen-limits';
import { TAKEOVER_MODES } from '#shared/displays/takeover-modes';
import { html, type Markup } from '#shared/lib/markup';
import { numberOr } from '#shared/lib/numbers';
import { cutText } from '#shared/lib/texts';
import { roleCan } from '#shared/permissions/tournament-roles';
import { inbox, loadInbox } from './inbox';
import { passChips } from './invitations';
import { passErrorText, passTimeLeft } from './pass-texts';

/** The unsaved input for one screen. */
interface Draft {
  tid: string;
  mode: string;
  text: string;
}

/**
 * The key is the pass id. The handlers write to these drafts and the drawing code reads them, so
 * input survives a redraw.
 */
const drafts = kept((_: Visit) => new Map<string, Draft>());

/**
 * Stores a new draft at once and returns the stored object itself, so callers can change its
 * fields directly. Empty strings mean that the viewer has not chosen or typed anything yet.
 */
function draftOf(visit: Visit, passId: string): Draft {
  const draft = drafts(visit).get(passId) ?? { tid: '', mode: '', text: '' };
  drafts(visit).set(passId, draft);
  return draft;
}

/** The display modes that the host supports, or all if it doesn't say. */
function takeoverModes() {
  const { SCREEN_TAKEOVER_MODES: known } = library('screens');
  // The order and labels come from our own list, and modes that only the host knows are left out.
  // If the two lists have nothing in common, all our modes are offered, so the select is not left
  // empty.
  const offered = TAKEOVER_MODES.filter(({ value }) => known?.includes(value));
  return offered.length > 0 ? offered : TAKEOVER_MODES;
}

function messageMax(): number {
  // A missing, zero or negative limit from the library ends up as 0, which makes `||` pick our own
  // limit. A host value of -5, for example, gives the default and not a field that accepts
  // nothing.
  return Math.max(0, numberOr(library('screens').SCREEN_MESSAGE_MAX, 0)) || SCREEN_MESSAGE_MAX;
}

/**
 * Tournaments with these statuses are not offered. The `cancelled` flag is tested separately from
 * the status, and either one is enough to exclude a tournament.
 */
const CLOSED = ['complete', 'cancelled', 'archived'];

/** The running tournaments that the viewer may show on the screen. */
function passTournaments({ record }: Visit, { tournamentId }: ScreenPass): HubTournament[] {
  // A pass with a null tournament id is open to any tournament that meets the other conditions.
  // Otherwise at most the tournament with that id remains.
  return record.tournaments.filter(
    ({ id, status, cancelled, role }) =>
      !cancelled &&
      !CLOSED.includes(status) &&
      roleCan(role, 'view.settings') &&
      (tournamentId === null || id === tournamentId),
  );
}

function chosenTournament(visit: Visit, pass: ScreenPass): HubTournament | undefined {
  const tournaments = passTournaments(visit, pass);
  // The viewer's choice comes first, then the tournament that is on the screen now.
  const tid = draftOf(visit, pass.id).tid || pass.shownTournamentId;
  // The id may belong to a tournament that is no longer in the list. The first one is then used,
  // and the result is undefined only if the list is empty.
  return tournaments.find(({ id }) => id === tid) ?? tournaments[0];
}

function chosenMode(visit: Visit, pass: ScreenPass): string {
  const modes = takeoverModes();
  const { mode } = draftOf(visit, pass.id);
  // The drafted mode counts only while it is still offered. An empty or outdated draft gives the
  // first mode, the same one that the select shows.
  return modes.find(({ value }) => value === mode)?.value ?? modes[0]?.value ?? '';
}

/**
 * What differs between the changes to a screen. `send` returns a string in place of a request when
 * there is nothing to send, and that string is the reason to show. `done` can be a function if its
 * text needs the pass.
 */
interface PassChange {
  send(pass: ScreenPass, visit: Visit): Promise<ApiResult> | string;
  done: string | ((pass: ScreenPass) => string);
  failure: string;
}

/** Creates the handler of a change to a shop's screen. */
function passChange({ send, done, failure }: PassChange) {
  const passWith = (visit: Visit, id: string) => inbox(visit).passes.find((pass) => pass.id === id);
  // The place built here must stay the same as the one that the drawing functions pass to
  // `outcome` and `isBusy`, or results and disabled fields would no longer match their section.
  return changeHandler<{ id: string }, Visit>({
    place: ({ id }) => `pass ${id}`,
    send(data, visit) {
      const pass = passWith(visit, data.id);
      // The pass can disappear from the inbox while its button is still drawn. It is then treated
      // like a 404, without a request.
      return pass ? send(pass, visit) : passErrorText({ ok: false, status: 404, data: null }, failure);
    },
    failure: (answer) => passErrorText(answer, failure),
    // The pass may have changed or ended, so reload it.
    refused(_, visit) {
      void loadInbox(visit);
      return false;
    },
    done(_, visit, { id }) {
      // Looks the pass up again, because the inbox may have changed during the request. If it is
      // gone, a `done` function is not called.
      const pass = passWith(visit, id);
      return typeof done === 'string' ? done : pass && done(pass);
    },
    reloads: loadInbox,
  });
}

const NO_TOURNAMENT = 'You have no running tournament to put on this screen.';

/** The API path for the screens of a tournament. */
function takeoverPath(tournamentId: string | undefined): string | null {
  // The id is encoded so that it stays one path segment: "a/b" becomes "a%2Fb". A null path tells
  // the senders below to answer with the text above and send nothing.
  return tournamentId ? `/tournament/tournaments/${encodeURIComponent(tournamentId)}/screens` : null;
}

function messagePath({ id }: ScreenPass): string {
  return `/me/screen-passes/${encodeURIComponent(id)}/message`;
}

/**
 * Kept apart from the action table because the "Set" action first checks that the trimmed text is
 * not empty, and calls this handler only then.
 */
const setMessage = passChange({
  async send(pass, visit) {
    const draft = draftOf(visit, pass.id);
    const answer = await visit.host.api('PUT', messagePath(pass), { text: draft.text.trim() });
    // The draft is emptied only after success, so a refused message stays in the field for another
    // try. The chosen tournament and mode are kept.
    if (answer.ok) draft.text = '';
    return answer;
  },
  done: 'Message is on the screen.',
  failure: 'Could not set the message',
});

const on = pageEvents<Visit>()({
  actions: {
    'pass-show': passChange({
      send(pass, visit) {
        const path = takeoverPath(chosenTournament(visit, pass)?.id);
        // Reads the mode through the same function as the select, so a viewer who never touched
        // the field sends the mode that was displayed.
        const body = { screenIds: [pass.screenId], mode: chosenMode(visit, pass) };
        return path ? visit.host.api('POST', path, body) : NO_TOURNAMENT;
      },
      done: ({ screenName }) => `Now showing on ${screenName || 'the screen'}.`,
      failure: 'Could not take over the screen',
    }),
    'pass-release': passChange({
      send(pass, visit) {
        // The tournament on the screen goes before the selected one. If T1 is showing and T2 is
        // selected, "Release" addresses T1 while "Show" would address T2.
        const path = takeoverPath(pass.shownTournamentId ?? chosenTournament(visit, pass)?.id);
        return path
          ? visit.host.api('DELETE', `${path}/${encodeURIComponent(pass.screenId)}`)
          : NO_TOURNAMENT;
      },
      done: 'Screen released.',
      failure: 'Could not release the screen',
    }),
    'pass-msg-set': (data: { id: string }, visit) =>
      draftOf(visit, data.id).text.trim() !== '' && setMessage(data, visit),
    'pass-msg-clear': passChange({
      send: (pass, { host }) => host.api('DELETE', messagePath(pass)),
      done: 'Message cleared.',
      failure: 'Could not clear the message',
    }),
  },
  changes: {
    'pass-tid': ({ id, value }: Entered & { id: string }, visit) => {
      draftOf(visit, id).tid = value;
    },
    'pass-mode': ({ id, value }: Entered & { id: string }, visit) => {
      draftOf(visit, id).mode = value;
    },
  },
  inputs: {
    'pass-text': ({ id, value }: Entered & { id: string }, visit) => {
      // Cuts the text before storing it, so the draft keeps to the limit whatever the field itself
      // lets through.
      draftOf(visit, id).text = cutText(value, messageMax());
    },
  },
});

export const passEvents = on;

/** The shop screens that the viewer may control. */
export function screenPassesPanel(visit: Visit): Markup | false {
  // Passes with other statuses, such as pending invites, are not drawn here.
  const held = inbox(visit).passes.filter(({ status }) => status === 'active' || status === 'scheduled');
  if (held.length === 0) return false;
  return panel(
    { title: 'Screens I control', key: 'screens-i-control', role: 'screens-i-control' },
    html`<div class="qlmr-oh-passes">${held.map((pass) => drawPass(visit, pass))}</div>`,
  );
}

/**
 * The takeover and message forms depend on separate permissions. A viewer with neither still sees
 * the names, the chips and the last outcome.
 */
function drawPass(visit: Visit, pass: ScreenPass): Markup {
  const { id, screenName, shopName, startsAt, endsAt, viewerCan } = pass;
  const left = passTimeLeft(pass);
  return html`
    <section class="qlmr-oh-pass" data-role="pass" data-pass-id="${id}" data-key="${id}" aria-label="${screenName || 'Screen'}">
      <header class="qlmr-oh-pass__head">
        <h3 class="qlmr-oh-pass__name">${screenName || 'Screen'}</h3>
        <span class="qlmr-oh-note">${shopName}</span>
        ${left && html`<span data-role="pass-left" data-starts="${startsAt}" data-ends="${endsAt}">${hubChip(left, 'status')}</span>`}
        ${passChips(pass)}
      </header>
      ${outcome(visit, `pass ${id}`)}
      ${viewerCan.takeover && drawTakeover(visit, pass)}
      ${viewerCan.message && drawMessage(visit, pass)}
    </section>`;
}

function drawTakeover(visit: Visit, pass: ScreenPass): Markup {
  const { id, tournamentId } = pass;
  const chosen = chosenTournament(visit, pass);
  if (!chosen) {
    // A pass bound to one tournament needs a different explanation from an open pass, where the
    // viewer simply has no running tournament.
    const why = tournamentId ? 'The tournament for this pass is not one you can run.' : NO_TOURNAMENT;
    return html`<p class="qlmr-oh-note" data-role="pass-no-tourn">${why}</p>`;
  }
  // The place is shared with the message form, so a running request disables both forms of this
  // pass, but not those of other passes.
  const disabled = isBusy(visit, `pass ${id}`);
  return html`
    <div class="qlmr-oh-pass__form" data-role="pass-takeover">
      ${selectField({
        name: 'tournament',
        id: `pass-tournament-${id}`,
        label: 'Tournament',
        options: passTournaments(visit, pass).map((one) => ({ value: one.id, label: one.name })),
        value: chosen.id,
        disabled,
        on: on.change('pass-tid', { id }),
      })}
      ${selectField({
        name: 'mode',
        id: `pass-mode-${id}`,
        label: 'Show',
        options: takeoverModes(),
        value: chosenMode(visit, pass),
        disabled,
        on: on.change('pass-mode', { id }),
      })}
      ${buttonRow(
        button('Show', { look: 'primary', disabled, on: on.action('pass-show', { id }) }),
        button('Release', { accent: 'orange', disabled, on: on.action('pass-release', { id }) }),
      )}
    </div>`;
}

/**
 * `message` is what the screen shows according to the inbox, and `text` is the unsent draft. They
 * are drawn separately because the two can differ.
 */
function drawMessage(visit: Visit, { id, message }: ScreenPass): Markup {
  const { text } = draftOf(visit, id);
  const disabled = isBusy(visit, `pass ${id}`);
  // The counter and the field's maximum use the same limit as the input handler that cuts the
  // text.
  const most = messageMax();
  return html`
    <div class="qlmr-oh-stack" data-role="pass-message">
      ${message && html`<p class="qlmr-oh-note" data-role="pass-current">On the screen now: ${message}</p>`}
      <div class="qlmr-oh-pass__form">
        ${textField({
          name: 'text',
          id: `pass-text-${id}`,
          label: 'Screen message',
          note: html`<span data-role="pass-count" data-id="${id}">${text.length} / ${most}</span>`,
          value: text,
          disabled,
          control: { maxlength: most, placeholder: 'A short message for the screen' },
          on: on.input('pass-text', { id }),
        })}
        ${buttonRow(
          button('Set', { look: 'primary', disabled, on: on.action('pass-msg-set', { id }) }),
          button('Clear', { accent: 'orange', disabled, on: on.action('pass-msg-clear', { id }) }),
        )}
      </div>
    </div>`;
}
