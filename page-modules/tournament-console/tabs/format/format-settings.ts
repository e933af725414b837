/*
 * Edits the rules text and the format of a tournament and saves both with one button. Edits are
 * kept as a set of changed fields per desk; drawing, validation and saving each build the format
 * anew by laying those fields over the tournament record. Changes by other organizers therefore
 * show through wherever nothing was edited here, and are kept when the form is saved.
 */
import { isBusy, outcome } from '#modules/kit/frame/changes';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, pieceEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { textArea } from '#modules/kit/pieces/fields';
import { message } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/tournament-console/desk/change';
import type { Desk } from '#modules/tournament-console/desk/desk';
import { saveSettings } from '#modules/tournament-console/desk/save-settings';
import type { Section } from '#modules/tournament-console/desk/sections';
import { consoleCan } from '#modules/tournament-console/rights';
import {
  customizeButton,
  type FormatEditor,
  formatEditorEvents,
  formatErrors,
  formatFieldEditor,
  LOCKED_FIELDS,
} from '#modules/tournament-console/ruleset/format-editor';
import { FieldErrors } from '#shared/api/tournament-calls';
import { html, type Markup } from '#shared/lib/markup';
import { changedFields } from '#shared/lib/merging';
import { read } from '#shared/lib/reading';
import { isOneOf } from '#shared/lib/records';
import { cutText } from '#shared/lib/texts';
import type { FormatConfigV2 } from '#shared/tournament/formats/format-config';
import { type FormatError, RULES_MAX } from '#shared/tournament/formats/format-validation';
import { savableFormat } from '#shared/tournament/formats/sound-format';

const FORMAT = 'format';

interface Draft {
  /**
   * Holds only the fields changed here. All others come from the tournament record, which other organizers may change.
   */
  changes: Partial<FormatConfigV2>;
  /**
   * Errors the service returned for the last save; each goes away when its field is edited.
   */
  fieldErrors: readonly FormatError[];
  isOpen: boolean;
}

const drafts = kept((): Draft => ({ changes: {}, fieldErrors: [], isOpen: false }));

/**
 * The spread order matters: local changes come last and win. With `roundMinutes: 45` changed here
 * and `gamesPerMatch` set to 3 by someone else, the resulting format has both.
 */
function formatEditor(desk: Desk): FormatEditor {
  const draft = drafts(desk);
  const { formatConfigV2, gameType, currentRound } = desk.tournament;
  return {
    place: 'format',
    format: { ...savableFormat(formatConfigV2), ...changesOf(desk) },
    gameType,
    fieldErrors: draft.fieldErrors,
    isLocked: currentRound >= 1,
    // Editing a field also removes its service error, which was about the old value.
    change(changes) {
      draft.changes = { ...draft.changes, ...changes };
      draft.fieldErrors = draft.fieldErrors.filter(({ field }) => !(field in changes));
    },
  };
}

/** The unsaved changes, without fields that have been locked since: another organizer may have paired round 1. */
function changesOf(desk: Desk): Partial<FormatConfigV2> {
  const changes = Object.entries(drafts(desk).changes);
  const isLocked = desk.tournament.currentRound >= 1;
  // Locked changes stay in the draft but are filtered at each read, so neither the form nor the
  // request contains them.
  return Object.fromEntries(changes.filter(([field]) => !isLocked || !isOneOf(LOCKED_FIELDS, field)));
}

const save = change({
  place: FORMAT,
  // Passing a function lets the format be built from the draft and the record as they are at the
  // time of the call.
  send: (_, desk) => saveSettings(desk, '/format', () => formatEditor(desk).format),
  failure: 'Could not save format settings.',
  refused({ status, data }, desk) {
    const { success, output } = read(FieldErrors, data);
    // Only a 400 with at least one readable field error is handled here; other refusals return
    // false and leave the draft unchanged.
    if (status !== 400 || !success || output.errors.length === 0) return false;
    drafts(desk).fieldErrors = output.errors;
    return true;
  },
  done: () => 'Saved.',
  loaded(_, desk) {
    // Drop the changes that have been saved. What was edited again while the request was running stays.
    const draft = drafts(desk);
    // If 45 was saved and the field has since been set to 50, the loaded record holds 45 and only
    // the 50 stays in the draft.
    draft.changes = changedFields(draft.changes, desk.tournament.formatConfigV2);
  },
});

const on = pageEvents<Desk>()({
  actions: {
    'format-customize-toggle'(_, desk) {
      const draft = drafts(desk);
      draft.isOpen = !draft.isOpen;
    },
    'format-save'(_, desk) {
      const draft = drafts(desk);
      // `formatErrors` also reports the service's errors, so old ones must go first or they would
      // block this attempt.
      draft.fieldErrors = [];
      if (formatErrors(formatEditor(desk)).length === 0) return save({}, desk);
      // Nothing is sent in this case; the field editor opens so that the errors can be corrected.
      draft.isOpen = true;
    },
  },
  inputs: {
    formatRules: ({ value }, desk) => formatEditor(desk).change({ rules: cutText(value, RULES_MAX) }),
  },
});

function draw(desk: Desk): Markup {
  // Without the `event.format` right, neither the form nor the save button is drawn.
  if (!consoleCan(desk.tournament, 'event.format')) {
    return panel(
      { title: 'Rules shown to players', key: 'rules' },
      html`<p>Your organizer role can't edit the ruleset.</p>`,
    );
  }
  const { isOpen } = drafts(desk);
  const editor = formatEditor(desk);
  return html`
    ${panel(
      { title: 'Rules shown to players', key: 'rules', className: 'qlmr-tn-section' },
      html`
        ${textArea({
          name: 'rules',
          id: 'tn-f-rules',
          label: 'Rules shown to players',
          className: 'qlmr-tn-rules',
          value: editor.format.rules,
          on: on.input('formatRules'),
          control: { maxlength: RULES_MAX, rows: 4, 'data-field': 'formatRules' },
        })}`,
    )}
    ${panel(
      {
        title: 'Customize format',
        key: 'customize',
        className: 'qlmr-tn-section',
        actions: customizeButton(isOpen, on.action('format-customize-toggle')),
      },
      html`${isOpen && formatFieldEditor(editor)}${drawSave(desk)}`,
    )}`;
}

function drawSave(desk: Desk): Markup {
  const isSaving = isBusy(desk, FORMAT);
  return html`
    ${formatErrors(formatEditor(desk)).map(({ message: text }) => message({ tone: 'error', text }))}
    ${outcome(desk, FORMAT)}
    ${buttonRow(
      button(isSaving ? 'Saving…' : 'Save Format Settings', {
        look: 'primary',
        disabled: isSaving,
        on: on.action('format-save'),
      }),
    )}`;
}

export const formatSettings: Section = { draw, on: [on, pieceEvents(formatEditorEvents, formatEditor)] };
