/*
 * Draws the fields of a tournament format and turns clicks and typed values into changes of it.
 * `formatFieldEditor` draws from the `FormatEditor` it is given, the controls name an entry in
 * `on`, and the handler there computes a partial format and hands it to `change`. Nothing is
 * stored here, so the owner of the editor has to apply the changes and draw again. Labels, limits
 * and options of the choice and number fields come from the tables in `format-fields`, looked up
 * by the field name that the control carries.
 */
import { type Entered, pageEvents } from '#modules/kit/frame/page-events';
import { button } from '#modules/kit/pieces/button';
import { selectField } from '#modules/kit/pieces/fields';
import { choice, choices } from '#modules/tournament-console/choice';
import { numberField, typedNumber } from '#modules/tournament-console/number-field';
import { toggle } from '#modules/tournament-console/toggle';
import type { GameType } from '#shared/games/game-types';
import { toggleInList } from '#shared/lib/lists';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { clamp } from '#shared/lib/numbers';
import type { FormatConfigV2, Tiebreaker } from '#shared/tournament/formats/format-config';
import type { FormatError } from '#shared/tournament/formats/format-validation';
import {
  FORMAT_CHOICES,
  FORMAT_NUMBERS,
  type FormatChoiceName,
  type FormatNumberName,
  fitted,
} from './format-fields';
import './format-editor.css';
import { hostRules } from '#modules/kit/frame/host-rules';
import { tiebreakerNames } from '#modules/tournament-console/host-choices';

/** The format editor, shared by the wizard ('builder') and the Format tab ('format'). */
export interface FormatEditor {
  /** Where the editor is shown. Part of the names of its controls, which scripts of the host use. */
  readonly place: 'builder' | 'format';
  format: FormatConfigV2;
  gameType: GameType;
  /** Errors returned by the service. */
  fieldErrors: readonly FormatError[];
  /** Round 1 has been paired, so `LOCKED_FIELDS` can't be changed. */
  isLocked: boolean;
  /**
   * Receives just the fields that change. A key whose value is undefined clears that field, as
   * when the top cut is set to "None", so such keys must not be dropped. Handlers take this
   * function off the editor and call it on its own, so it can't rely on `this`.
   */
  change(changes: Partial<FormatConfigV2>): void;
}

/** Fields that can't be changed once round 1 has been paired. */
export const LOCKED_FIELDS: readonly string[] = ['structure', 'teamSize', 'heroRule', 'bring', 'ban'];

/**
 * The data of a stepper button. It comes from the page as text, which is why `step` converts
 * `delta` to a number.
 */
interface Step {
  field: FormatNumberName;
  delta: string;
  min: string;
}

/**
 * Steps from the number shown, not from the stored one, so a field without a value moves on from
 * its default. The limits are those of `FORMAT_NUMBERS`. For example, 20 Swiss rounds and a delta
 * of "1" make 21, which is clamped back to 20.
 */
function step({ field, delta }: Step, editor: FormatEditor): void {
  const { min, max, shown, changes } = FORMAT_NUMBERS[field];
  const number = clamp(shown(editor.format, editor.gameType) + Number(delta), min, max);
  editor.change(changes(number));
}

/**
 * Serves both the buttons and the select fields, since both deliver a field name and a value as
 * text. The changes go through `fitted`, because one choice can force others: a team size of 2
 * also sets the structure and the hero rule.
 */
function choose(
  { field, value }: { field: FormatChoiceName; value: string },
  { format, change }: FormatEditor,
): void {
  // Option values are strings even for numeric fields, so "2" finds the team size 2. A value that
  // is not among the options changes nothing.
  const chosen = FORMAT_CHOICES[field].options.find((option) => option.value === value);
  if (chosen) change(fitted(format, chosen.changes));
}

function toggleDistinctWinners(_: { field: string }, { format, change }: FormatEditor): void {
  change({ bo3DistinctWinners: !format.bo3DistinctWinners });
}

/**
 * The order of the list matters, because the hint below the field presents it as the order in
 * which the tiebreakers apply.
 */
function toggleTiebreaker({ tb }: { tb: Tiebreaker }, { format, change }: FormatEditor): void {
  change({ tiebreakers: toggleInList(format.tiebreakers, tb) });
}

/**
 * Action names start with the `place` of the editor, and both variants lead to the same handler.
 * The drawing code builds these names from `place`, so a new place needs its own entries here. The
 * names under `changes` are shared by both places.
 */
const on = pageEvents<FormatEditor>()({
  actions: {
    'builder-stepper': step,
    'builder-set': choose,
    'builder-toggle': toggleDistinctWinners,
    'builder-tiebreaker-toggle': toggleTiebreaker,
    'format-stepper': step,
    'format-set': choose,
    'format-toggle': toggleDistinctWinners,
    'format-tiebreaker-toggle': toggleTiebreaker,
  },
  changes: {
    'format-field': (given: Entered & { field: FormatChoiceName }, editor) => choose(given, editor),
    'format-number'({ field }: Entered & { field: FormatNumberName }, { change }, control) {
      // Null means that the control holds no usable number, for example while it is being retyped.
      // The format then keeps its old value.
      const number = typedNumber(control);
      if (number !== null) change(FORMAT_NUMBERS[field].changes(number));
    },
  },
});

export const formatEditorEvents = on;

/** The errors found by the client's own validation, then those of the service. */
export function formatErrors({
  format,
  fieldErrors,
}: Pick<FormatEditor, 'format' | 'fieldErrors'>): FormatError[] {
  // The order decides what is shown: `errorOf` takes the first match, so a client error covers a
  // service error at the same field.
  return [...hostRules.validateFormatConfig(format).errors, ...fieldErrors];
}

export function formatFieldEditor(editor: FormatEditor): Markup {
  const { place, format, isLocked } = editor;
  const { structure, topCut, teamSize, heroRule, tiebreakers } = format;
  // The fields for the top cut are drawn for these two structures only. Group size needs
  // 'groups_topcut' itself.
  const hasCut = structure === 'swiss_topcut' || structure === 'groups_topcut';
  // Under other hero rules the numbers for bring and ban are hidden, and `fitted` sets them when
  // such a rule is chosen.
  const bringsHeroes = ['bring_ban', 'lockout', 'play_all'].includes(heroRule);
  return html`
    <div class="qlmr-tn-format" role="group" aria-label="Format fields" tabindex="-1" autofocus>
      ${isLocked && html`<p class="qlmr-tn-format__wide">Some fields are locked because round 1 has been paired.</p>`}
      ${drawList(editor, 'structure', teamSize === 2 && '2v2 Teams runs Swiss only.')}
      ${drawRow(editor, 'swissRounds')}
      ${format.swissRounds !== 'auto' && drawNumber(editor, 'swissRounds')}
      ${hasCut && drawRow(editor, 'topCut')}
      ${hasCut && topCut?.size !== undefined && drawNumber(editor, 'topCutSize')}
      ${hasCut && topCut?.percent !== undefined && drawNumber(editor, 'topCutPercent')}
      ${structure === 'groups_topcut' && drawNumber(editor, 'groupSize')}
      ${drawList(editor, 'seeding')}
      ${drawList(editor, 'teamSize')}
      ${drawList(editor, 'heroRule')}
      ${bringsHeroes && drawNumber(editor, 'bring')}
      ${heroRule === 'bring_ban' && drawNumber(editor, 'ban')}
      ${drawList(editor, 'pickReveal')}
      ${drawList(editor, 'gamesPerMatch')}
      ${hasCut && drawRow(editor, 'topCutGamesPerMatch')}
      ${
        format.gamesPerMatch === 3 &&
        toggle({
          name: 'bo3DistinctWinners',
          label: 'Distinct winners (Bo3)',
          isOn: format.bo3DistinctWinners,
          on: on.action(`${place}-toggle`, { field: 'bo3DistinctWinners' }),
          error: errorOf(editor, 'bo3DistinctWinners'),
        })
      }
      ${drawList(editor, 'timerMode')}
      ${drawNumber(editor, 'roundMinutes')}
      ${drawExtraTurns(editor)}
      ${choices({
        name: 'tiebreakers',
        label: 'Tiebreakers',
        className: 'qlmr-tn-format__wide',
        options: tiebreakerNames().map((value) => ({ value, label: hostRules.tiebreakerShortLabel(value) })),
        values: tiebreakers,
        on: (tb) => on.action(`${place}-tiebreaker-toggle`, { tb }),
        hint:
          tiebreakers.length > 1 &&
          `In this order: ${tiebreakers.map(hostRules.tiebreakerShortLabel).join(', ')}`,
        error: errorOf(editor, 'tiebreakers'),
      })}
    </div>`;
}

/** Opens and closes the format fields. */
export function customizeButton(isOpen: boolean, on: Markup): Markup {
  return button(isOpen ? 'Hide fields' : 'Customize', {
    size: 'sm',
    icon: 'sliders',
    on: html`${on}${attributes({ 'aria-expanded': String(isOpen) })}`,
  });
}

/** The clock settings, which all games have. */
export function drawClockFields(editor: FormatEditor): Markup {
  return html`${drawList(editor, 'timerMode')}${drawExtraTurns(editor)}`;
}

/** Hidden for games that end with equal turns instead, and with an external clock. */
function drawExtraTurns(editor: FormatEditor): Markup | false {
  const { format, gameType } = editor;
  return (
    format.timerMode !== 'external' &&
    hostRules.usesExtraTurnsNumber(gameType) &&
    drawNumber(editor, 'extraTurns')
  );
}

/**
 * Draws a choice as a select field. `fixedBecause` disables it and gives the reason as its hint,
 * as for the structure of 2v2 teams. A field locked by round 1 is drawn as plain text instead, and
 * that reason is then left out.
 */
function drawList(editor: FormatEditor, field: FormatChoiceName, fixedBecause?: string | false): Markup {
  const { label, chosen, options } = FORMAT_CHOICES[field];
  const value = chosen(editor.format);
  // A stored value that has no option is shown as it is, so a settled field never loses its text.
  const text = options.find((option) => option.value === value)?.label ?? value;
  if (isSettled(editor, field)) return drawSettled(label, text);
  return selectField({
    name: field,
    label,
    options,
    value,
    on: on.change('format-field', { field }),
    control: { 'data-target': editor.place === 'format' && 'format' },
    disabled: Boolean(fixedBecause),
    hint: fixedBecause,
    error: errorOf(editor, field),
  });
}

/**
 * Draws a choice as a row of buttons. There is no check for locked fields, because the fields
 * drawn this way are not in `LOCKED_FIELDS`. A field added to that list would have to be drawn by
 * `drawList` or get the check here.
 */
function drawRow(editor: FormatEditor, field: FormatChoiceName): Markup {
  const { label, chosen, options } = FORMAT_CHOICES[field];
  return choice({
    name: field,
    label,
    options,
    value: chosen(editor.format),
    on: (value) => on.action(`${editor.place}-set`, { field, value }),
    error: errorOf(editor, field),
  });
}

/**
 * Draws a number with two ways to change it: the stepper buttons send a delta to `step`, and
 * typing sends the number itself to 'format-number'.
 */
function drawNumber(editor: FormatEditor, field: FormatNumberName): Markup {
  const { label, min, max, shown } = FORMAT_NUMBERS[field];
  const value = shown(editor.format, editor.gameType);
  if (isSettled(editor, field)) return drawSettled(label, value);
  return numberField({
    name: field,
    label,
    value,
    min,
    max,
    step: (delta) => on.action(`${editor.place}-stepper`, { field, delta, min }),
    on: on.change('format-number', { field }),
    error: errorOf(editor, field),
  });
}

/**
 * Both conditions are needed: after round 1 has been paired, fields outside `LOCKED_FIELDS`, such
 * as the round timer, can still be edited.
 */
function isSettled({ isLocked }: FormatEditor, field: string): boolean {
  return isLocked && LOCKED_FIELDS.includes(field);
}

/**
 * Leaves no control that could send a change. The label is part of the key, so two settled fields
 * with the same label would clash.
 */
function drawSettled(label: string, value: string | number): Markup {
  return html`
    <div class="qlmr-field" data-readonly="true" data-key="settled-${label}">
      <span class="qlmr-field__label">${label}</span>
      <span>${value}</span>
    </div>`;
}

/**
 * Shows one message per field even if there are several. Validation runs again on each call, so
 * the message fits the format being drawn.
 */
function errorOf(editor: FormatEditor, wanted: string): string | undefined {
  return formatErrors(editor).find(({ field }) => field === wanted)?.message;
}
