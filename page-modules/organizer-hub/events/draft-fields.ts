/*
 * Connects the event form with its draft in both directions. The draw functions write draft values
 * into fields, and `readEventForm` collects them again by field name, or by role, row and cell for
 * the lists. Handlers call `draftAt` before they change anything, so that what the user has typed
 * is in the draft when the form is redrawn. The markup and the reader therefore have to agree on
 * `data-role`, `data-row` and `data-cell`.
 */
import { fieldsIn, isCheckable } from '#modules/kit/frame/field-values';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import {
  checkBox,
  selectField,
  type TextFieldOptions,
  textArea,
  textField,
} from '#modules/kit/pieces/fields';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { AGENDA_MAX_ITEMS } from '#shared/events/agenda';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { hasOwnKey, type UnknownRecord } from '#shared/lib/records';
import { MAX_PRIZE_ROWS } from '#shared/tournament/formats/prizes';
import { CUSTOM_FIELDS_MAX } from '#shared/tournament/setup/custom-fields';
import { editor } from './edited-event';
import { DRAFT_LABELS, type EventDraft } from './event-draft';

/** The fields of the event form. Their names are the keys of `EventDraft`, by which `readEventForm` reads them. */

type NamesOf<Value> = {
  /**
   * Maps a key to itself if its value has the wanted type and to `never` if not; the lookup below
   * turns that into a union. "cost" is thus a `TextName`, while the list "agenda" is not.
   */
  [Name in keyof EventDraft]: EventDraft[Name] extends Value ? Name : never;
}[keyof EventDraft];
type TextName = NamesOf<string>;
type FlagName = NamesOf<boolean>;

/** The lists of the draft, each edited as rows. */
const ROWS = {
  agenda: { role: 'agenda', max: AGENDA_MAX_ITEMS, fresh: { start: '', end: '', label: '' } },
  tPrizes: { role: 't-prizes', max: MAX_PRIZE_ROWS, fresh: { label: '' } },
  tFields: { role: 't-custom', max: CUSTOM_FIELDS_MAX, fresh: { name: '', type: 'number', options: '' } },
} as const;
type RowsName = keyof typeof ROWS;
/**
 * `Object.keys` is typed as plain strings, hence the cast.
 */
const ROWS_NAMES = Object.keys(ROWS) as RowsName[];

/** The draft with the current values of the form. Fields that aren't in the form keep their value. */
export function readEventForm(form: Element, draft: EventDraft): EventDraft {
  // Fields whose name isn't a key of the draft are skipped. Cells of rows carry no name and are
  // read separately below.
  const entered = fieldsIn(form)
    .filter(({ name }) => hasOwnKey(draft, name))
    .map((field) => [field.name, isCheckable(field) ? field.checked : field.value]);
  // Rows are matched by position: the cells of the second row overwrite those of `draft[list][1]`,
  // and properties without a cell survive. A list whose container isn't in the form is left alone,
  // whereas a container without rows empties the list.
  const lists = ROWS_NAMES.flatMap((list) => {
    const rows = form.querySelector(`[data-role="${ROWS[list].role}"]`)?.querySelectorAll('[data-row]');
    return rows ? [[list, [...rows].map((row, index) => ({ ...draft[list][index], ...readRow(row) }))]] : [];
  });
  return { ...draft, ...Object.fromEntries([...entered, ...lists]) };
}

function readRow(row: Element): Record<string, string> {
  // Reads `value` for all fields, so a check box in a row would not give its checked state.
  return Object.fromEntries(fieldsIn(row).map(({ dataset, value }) => [dataset.cell ?? '', value]));
}

/** Updates the draft from the form around a control, and returns it. Null if there is no draft. */
export function draftAt(visit: ShopVisit, control: Element): EventDraft | null {
  const own = editor(visit);
  const form = control.closest('form');
  // Puts a new object in place of the old draft, so callers must go on with the returned one and
  // not with a draft they held before.
  if (own.draft && form) own.draft = readEventForm(form, own.draft);
  return own.draft;
}

function addTo(list: RowsName) {
  return (_: object, visit: ShopVisit, control: HTMLElement) => {
    // The array belongs to the draft, so the push below changes the draft itself. Without a draft
    // the row goes into a throwaway array.
    const rows: object[] = draftAt(visit, control)?.[list] ?? [];
    // Checks the limit even though the button is disabled at it. The copy keeps rows from sharing,
    // and changing, the one template object.
    if (rows.length < ROWS[list].max) rows.push({ ...ROWS[list].fresh });
  };
}

function removeFrom(list: RowsName) {
  return ({ index }: { index: string }, visit: ShopVisit, control: HTMLElement) => {
    // The index arrives as text from the markup, so "2" removes the third row. Reading the form
    // first matters: the rows on the page still line up with the draft, and nothing typed in the
    // others is lost.
    draftAt(visit, control)?.[list].splice(Number(index), 1);
  };
}

const on = pageEvents<ShopVisit>()({
  actions: {
    'ev-ag-add': addTo('agenda'),
    'ev-ag-del': removeFrom('agenda'),
    'ev-tp-add': addTo('tPrizes'),
    'ev-tp-del': removeFrom('tPrizes'),
    'ev-tc-add': addTo('tFields'),
    'ev-tc-del': removeFrom('tFields'),
  },
  changes: {
    /** Only updates the draft: the redraw then shows the fields that depend on this one. */
    'ev-tc-type': (_, visit, control) => void draftAt(visit, control),
    'ev-runs': (_, visit, control) => void draftAt(visit, control),
  },
});

export const draftFieldEvents = on;

/**
 * The names to add and to remove a row, in this order. They must match the actions handled above.
 */
const ROW_ACTIONS = {
  agenda: ['ev-ag-add', 'ev-ag-del'],
  tPrizes: ['ev-tp-add', 'ev-tp-del'],
  tFields: ['ev-tc-add', 'ev-tc-del'],
} as const;

interface Look extends Pick<TextFieldOptions, 'type' | 'hint' | 'note' | 'control'> {
  label?: string;
  isWide?: boolean;
}

const wide = (isWide = false) => (isWide ? 'qlmr-oh-fields__wide' : undefined);

/**
 * The caller may replace the label, but `name` and `value` come after the spread, so the link to
 * the draft can't be overridden.
 */
export function draftText(draft: EventDraft, name: TextName, { isWide, ...look }: Look = {}): Markup {
  return textField({
    label: DRAFT_LABELS[name],
    ...look,
    className: wide(isWide),
    name,
    value: draft[name],
  });
}

export function draftArea(draft: EventDraft, name: TextName, control: UnknownRecord): Markup {
  return textArea({ label: DRAFT_LABELS[name], control, className: wide(true), name, value: draft[name] });
}

export function draftChoice(
  draft: EventDraft,
  name: TextName,
  options: readonly { value: string; label: string }[],
  { isWide, on }: { isWide?: boolean; on?: Markup } = {},
): Markup {
  const look = { name, label: DRAFT_LABELS[name], className: wide(isWide) };
  return selectField({ ...look, options, value: draft[name], on });
}

export function draftCheck(draft: EventDraft, name: FlagName, hint?: string): Markup {
  // Further fields depend on these two flags, so a click on them updates the draft at once. Other
  // flags are read with the next action or change that calls `draftAt`.
  const changesForm = name === 'runsTournament' || name === 'tUnrated';
  return html`
    <div class="qlmr-oh-fields__wide" data-key="check-${name}" data-takes-notes>
      ${checkBox({ name, label: DRAFT_LABELS[name], checked: draft[name], on: changesForm ? on.change('ev-runs') : undefined })}
      ${hint && html`<p class="qlmr-oh-note">${hint}</p>`}
    </div>`;
}

interface RowsOptions {
  list: RowsName;
  /** The content of a row, beside its "remove" button. */
  drawRow(index: number): Content;
  addLabel: string;
  /** Shown when the maximum number of rows is reached. */
  fullNote?: string;
}

export function draftRows(draft: EventDraft, { list, drawRow, addLabel, fullNote }: RowsOptions): Markup {
  const { role, max } = ROWS[list];
  const [add, remove] = ROW_ACTIONS[list];
  // Not an exact match, so a draft that already holds more rows than allowed also counts as full.
  const isFull = draft[list].length >= max;
  // `data-role` and `data-row` are what `readEventForm` searches for. Rows are keyed by index, so
  // after a removal the later rows take over the keys before them.
  return html`
    <div class="qlmr-oh-rows" data-key="${list}" data-role="${role}">
      ${[...draft[list].keys()].map(
        (index) => html`
          <div class="qlmr-oh-rows__row" data-key="${index}" data-row data-takes-notes>
            ${drawRow(index)}
            ${button('Remove', { size: 'sm', look: 'ghost', on: on.action(remove, { index }) })}
          </div>`,
      )}
      <div>${button(addLabel, { size: 'sm', disabled: isFull, on: on.action(add) })}</div>
      ${isFull && fullNote && html`<p class="qlmr-oh-note">${fullNote}</p>`}
    </div>`;
}

interface CellPlace {
  list: RowsName;
  row: number;
  cell: string;
}

export function cellId({ list, row, cell }: CellPlace): string {
  // The first "start" cell of the agenda gets "event-agenda-0-start".
  return `event-${list}-${row}-${cell}`;
}

/** Attributes of a field in a row. The label is only for screen readers. */
function cellMarks(at: CellPlace, label: string) {
  // Deliberately without a `name`: the reader finds cells by `data-cell` within their row.
  return { id: cellId(at), 'data-cell': at.cell, 'aria-label': label };
}

function cellValue(draft: EventDraft, { list, row, cell }: CellPlace): string | undefined {
  // The lists have rows of different shapes; this common type lets a cell be looked up by any
  // name. A missing row or cell gives undefined.
  const rows: readonly Record<string, string>[] = draft[list];
  return rows[row]?.[cell];
}

/** A text field in a row. */
export function draftCell(
  draft: EventDraft,
  at: CellPlace,
  label: string,
  control: UnknownRecord = {},
): Markup {
  // `control` is spread last, so its attributes win over the marks and the value.
  return html`<input${attributes({ ...cellMarks(at, label), value: cellValue(draft, at), ...control })}>`;
}

export function draftCellChoice(
  draft: EventDraft,
  at: CellPlace,
  label: string,
  options: readonly { value: string; label: string }[],
): Markup {
  // If no option equals this value, none is marked and the browser shows the first one, which the
  // next reading of the form then takes into the draft.
  const current = cellValue(draft, at);
  return html`
    <select${attributes(cellMarks(at, label))}${on.change('ev-tc-type')}>
      ${options.map(({ value, label }) => html`<option${attributes({ value, selected: value === current })}>${label}</option>`)}
    </select>`;
}
