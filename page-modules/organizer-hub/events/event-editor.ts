/*
 * Draws the form for creating or editing one event, and handles what is typed, chosen, uploaded
 * and saved there. An empty place id stands for a new event. The drawing functions and the
 * handlers share the state that editor(visit) gives: loading fills it for an existing event, and
 * the form is drawn from its draft. Handlers that work on form input call draftAt before they
 * change or save the draft. An uploaded image first changes only the draft and reaches the event
 * with the next save.
 */
import { refuseUnread } from '#modules/kit/dom/refuse-unread';
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { term } from '#modules/kit/frame/term';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { pictureButton } from '#modules/kit/pieces/picture-button';
import { change } from '#modules/organizer-hub/change';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { EVENT_TYPES, eventTypeLabel } from '#shared/events/event-types';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { hasChanged } from '#shared/lib/merging';
import { filledText, record } from '#shared/lib/reading';
import { shopStatusNotice } from '#shared/shops/shop-labels';
import { backToEvents } from './back-to-events';
import { banFieldEvents, loadHeroes } from './ban-fields';
import { drawCasualFields } from './casual-fields';
import { draftArea, draftAt, draftCheck, draftChoice, draftFieldEvents, draftText } from './draft-fields';
import { EDITOR, editor, loadEvent, mayAddTournament, mayUseEditor } from './edited-event';
import { type EventDraft, newEventDraft } from './event-draft';
import { eventGameOptions, tournamentGameType } from './event-games';
import { customTournamentsAllowed } from './event-rules';
import { retryTournament, saveEvent } from './save-event';
import {
  drawLinkedTournament,
  drawTournamentFields,
  loadPayouts,
  tournamentFieldEvents,
} from './tournament-fields';
import './events.css';

/**
 * The upload has a place of its own, apart from EDITOR. While it runs, drawBar disables the save
 * buttons, but the fields stay usable.
 */
const IMAGE = 'event image';

/**
 * An upload answer is of use only if it has a url that isn't empty.
 */
const UploadedImage = record({ url: filledText });

/**
 * The result is said in EDITOR, so it appears in the save bar next to the buttons. Nothing is
 * reloaded, because the new address is written straight into the draft.
 */
const upload = change<{ file: File }>({
  place: IMAGE,
  saidIn: EDITOR,
  async send({ file }, visit) {
    const answer = await visit.host.upload(shopPath(visit.shop.id, 'upload'), file);
    // Replaces the answer's own ok: without a usable url, even an accepted upload counts as failed
    // and shows the failure text.
    return { ...answer, ok: broughtBy(answer, UploadedImage) !== null };
  },
  failure: 'Could not upload the image',
  reloads: false,
  // Gets the draft anew, since time has passed while the file was sent. Without a draft there is
  // nothing to put the address into.
  done(answer, visit) {
    const { draft } = editor(visit);
    if (draft) draft.imageUrl = broughtBy(answer, UploadedImage)?.url ?? '';
    return 'Image uploaded. Save the event to keep it.';
  },
});

/**
 * The drawing functions below attach these handlers by name through on.action, on.form, on.input
 * and on.change.
 */
const on = pageEvents<ShopVisit>()({
  actions: {
    'ev-retry': (_, visit) => loadEvent(visit),
    'ev-retry-tournament': (_, visit) => retryTournament(visit),
    'ev-save-draft'(_, visit, control) {
      // This button doesn't submit the form, so the handler looks for the form itself and calls
      // refuseUnread before it saves.
      const form = control.closest('form');
      if (!form || refuseUnread(form)) return;
      // saveEvent gets no form, only the visit. The draft must therefore be brought up to date
      // first, here and in 'event-edit'.
      draftAt(visit, control);
      return saveEvent(visit, true);
    },
    'ev-img-remove'(_, visit, control) {
      const draft = draftAt(visit, control);
      if (draft) draft.imageUrl = '';
    },
  },
  forms: {
    'event-edit'(_: Sent & { key: string }, visit, form) {
      draftAt(visit, form);
      return saveEvent(visit, false);
    },
  },
  inputs: { 'ev-edit': (_, visit, form) => void draftAt(visit, form) },
  changes: {
    'ev-edit': (_, visit, form) => void draftAt(visit, form),
    'ev-upload': ({ files: [file] }, visit) => file && upload({ file }, visit),
    'ev-game'(_, visit, control) {
      // Works on the draft after the new game is in it. A game that can't run a tournament turns
      // runsTournament off. Choosing a suitable game again doesn't turn it back on, as &&= leaves
      // false alone.
      const draft = draftAt(visit, control);
      if (draft) draft.runsTournament &&= canRunTournament(visit, draft);
    },
  },
});

/**
 * Looks only at the game and at whether the shop allows custom tournaments. Whether the viewer may
 * add a tournament is a separate question, which drawUnlinked asks with mayAddTournament.
 */
function canRunTournament({ shop }: ShopVisit, { game }: EventDraft): boolean {
  return tournamentGameType(game, customTournamentsAllowed(shop)) !== null;
}

function eventForm(visit: ShopVisit): Markup {
  const { event, draft, error, isSaving, retry } = editor(visit);
  // Must come before the check for a draft: load requests nothing for such a viewer, so an
  // existing event would seem to be loading forever.
  if (!mayUseEditor(visit)) {
    const title = visit.place.id === '' ? 'Can not create events' : 'Can not edit this event';
    return empty('Your role does not allow this here. Ask a shop owner or manager.', { title });
  }
  // No draft means that loading has either failed, with an error to show, or not finished yet.
  if (!draft) {
    return error
      ? html`
          ${outcome(visit, EDITOR)}
          ${failed(html`<b>Could not load the event</b><br>${error}`, on.action('ev-retry'), 'Try Again')}`
      : skeleton({ height: '9rem', label: 'Loading the event…' });
  }
  // Prefers the host's shopStatusNotice and uses the imported one if the host has none. A new
  // event has no status to report.
  const notice = event && (library('shops').shopStatusNotice ?? shopStatusNotice)(event.shopStatus);
  // True while the event is saved or another change runs in EDITOR. It disables the fields, the
  // save bar and the tournament retry together, so the draft can't be edited in the form during a
  // save.
  const isResting = isSaving || isBusy(visit, EDITOR);
  // Tells the forms of different events and shops apart: event e1 in shop s1 gives 'e1|s1', a new
  // event there 'new|s1'.
  const key = `${visit.place.id || 'new'}|${visit.shop.id}`;
  return html`
    ${notice && html`<p class="qlmr-oh-note" role="status">${notice.text}</p>`}
    ${
      retry &&
      panel(
        { title: 'Tournament not created', key: 'retry' },
        html`
          <p>The event was created without its tournament.</p>
          ${buttonRow(button('Try Again', { on: on.action('ev-retry-tournament'), disabled: isResting }))}`,
      )
    }
    <form class="qlmr-oh-stack" novalidate${on.form('event-edit', { key })}${on.input('ev-edit')}${on.change('ev-edit')}>
      <fieldset class="qlmr-oh-stack"${attributes({ disabled: isResting })}>
        ${drawBasics(visit, draft)}
        ${drawTimes(draft)}
        ${drawImage(visit, draft)}
        ${event?.tournament ? drawLinkedTournament(visit, event.tournament) : drawUnlinked(visit, draft)}
      </fieldset>
      ${drawBar(visit, isResting)}
    </form>`;
}

/**
 * The current game is passed to eventGameOptions so that it stays selectable even if the shop's
 * list lacks it. The game field has its own change handler, because a new game can rule out the
 * tournament.
 */
function drawBasics({ place, shop }: ShopVisit, draft: EventDraft): Markup {
  const types = EVENT_TYPES.map((value) => ({ value, label: eventTypeLabel(value) }));
  return panel(
    { title: place.id === '' ? term('createEvent') : 'Edit event', key: 'basics' },
    html`
      <input type="hidden" name="shopId" value="${shop.id}">
      <div class="qlmr-oh-fields">
        ${draftText(draft, 'title', { isWide: true })}
        ${draftChoice(draft, 'game', eventGameOptions(draft.game), { on: on.change('ev-game') })}
        ${draftChoice(draft, 'eventType', [{ value: '', label: 'No type' }, ...types])}
        ${draftArea(draft, 'description', { rows: 3 })}
        ${draftText(draft, 'signupUrl', { isWide: true, control: { inputmode: 'url', placeholder: 'https://' } })}
      </div>`,
  );
}

/**
 * Start and end are each kept as a separate date and time, so the draft has four values here.
 */
function drawTimes(draft: EventDraft): Markup {
  return panel(
    { title: 'When', key: 'when' },
    html`
      <div class="qlmr-oh-times">
        ${draftText(draft, 'startDate', { type: 'date' })}
        ${draftText(draft, 'startTime', { type: 'time' })}
        ${draftText(draft, 'endDate', { type: 'date' })}
        ${draftText(draft, 'endTime', { type: 'time' })}
      </div>`,
  );
}

function drawImage(visit: ShopVisit, draft: EventDraft): Markup {
  // The text and label depend on this address, but "Remove Image" depends on draft.imageUrl. If
  // the host gives no address for a stored image, the panel says "No image yet." and still lets
  // the viewer remove it. Uploading needs both the 'event.media' permission and a host that can
  // upload; removing needs neither.
  const address = visit.host.picture(draft.imageUrl);
  const isUploading = isBusy(visit, IMAGE);
  const label = address ? 'Replace Image' : 'Upload Image';
  return panel(
    { title: 'Event image', key: 'image' },
    html`
      <div class="qlmr-oh-stack">
        ${
          address
            ? html`<img class="qlmr-oh-event-image" src="${address}" alt="" data-key="${address}" data-may-fail>`
            : html`<p class="qlmr-oh-note">No image yet.</p>`
        }
        <div class="qlmr-oh-chips">
          ${
            shopAllows(visit.shop, 'event.media') &&
            visit.host.canUpload &&
            pictureButton(isUploading ? 'Uploading…' : label, {
              on: on.change('ev-upload'),
              disabled: isUploading,
            })
          }
          ${draft.imageUrl !== '' && button('Remove Image', { look: 'ghost', on: on.action('ev-img-remove') })}
        </div>
        ${draftCheck(draft, 'useShopLogo')}
      </div>`,
  );
}

/** The fields for an event without a tournament, or those for the tournament to create. */
function drawUnlinked(visit: ShopVisit, draft: EventDraft): Markup {
  const { event } = editor(visit);
  const mayAdd = mayAddTournament(visit);
  // A viewer who can't change the planned tournament gets this note instead of fields. Without
  // this early return the casual fields would be drawn, as if no tournament were planned.
  if (!mayAdd && event?.status === 'draft' && event.pendingTournament) {
    const text = 'This event runs a tournament once it is published. Your role can not change it.';
    return panel({ title: 'Tournament', key: 'tournament' }, html`<p class="qlmr-oh-note">${text}</p>`);
  }
  const canRun = canRunTournament(visit, draft);
  // All three conditions must hold for the tournament fields. If runsTournament is set but the
  // game can't run one, the casual fields are drawn, and the checkbox stays visible with an
  // explanation so that it can be turned off. If neither is true, the checkbox is left out.
  const runs = mayAdd && draft.runsTournament && canRun;
  return html`
    ${
      mayAdd &&
      (canRun || draft.runsTournament) &&
      panel(
        { key: 'runs' },
        draftCheck(
          draft,
          'runsTournament',
          canRun
            ? 'Players sign up on a tournament page, and you run the rounds from the tournament console.'
            : 'This game cannot run a tournament. Turn this off, or pick a game that can.',
        ),
      )
    }
    ${runs ? drawTournamentFields(visit, draft) : drawCasualFields(visit, draft)}`;
}

function drawBar(visit: ShopVisit, isResting: boolean): Markup {
  const { event } = editor(visit);
  // Saving waits for a running upload, since the draft gets the new image address only when the
  // upload is done.
  const disabled = isResting || isBusy(visit, IMAGE);
  // A new event has no status and counts as unpublished, so it gets both "Save Draft" and the
  // publish button. A published event gets only "Save Changes".
  const isPublished = event?.status === 'published';
  return html`
    <div class="qlmr-oh-savebar">
      ${outcome(visit, EDITOR)}
      ${buttonRow(
        !isPublished && button('Save Draft', { on: on.action('ev-save-draft'), disabled }),
        button(isPublished ? 'Save Changes' : term('publish'), { look: 'primary', submits: true, disabled }),
      )}
    </div>`;
}

/**
 * Joins this editor's handlers with those of the draft, tournament and ban fields, whose markup is
 * drawn inside the same form.
 */
export const eventEditor: Section = {
  draw: (visit) => html`${backToEvents()} ${eventForm(visit)}`,
  on: [on, draftFieldEvents, tournamentFieldEvents, banFieldEvents],
  unsaved(visit) {
    const { draft, original } = editor(visit);
    // A new event has no original, so it is compared with a fresh empty draft: opening the form
    // and leaving it untouched asks nothing. Without a draft there is nothing to lose.
    const isChanged = draft && hasChanged(original ?? newEventDraft(), draft);
    return isChanged ? 'Leave without saving? What you changed of this event will be lost.' : null;
  },
  load(visit) {
    if (!mayUseEditor(visit)) return;
    // The three run side by side, as none needs another's result. For a new event the first entry
    // is just false, which Promise.all accepts like a finished request.
    return Promise.all([visit.place.id !== '' && loadEvent(visit), loadHeroes(visit), loadPayouts(visit)]);
  },
};
