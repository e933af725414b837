/*
 * Draws the controls of an event draft and writes back what is entered in them. Each control
 * carries its address in its event: the name of a field, or a list, a row and a cell. The handlers
 * use it to find the place in the draft that editor(visit) holds, and do nothing when there is no
 * draft. Drawing reads the draft it is given, so that has to be the same one for an entry to show.
 */
import { AGENDA_MAX_ITEMS } from '#shared/events/agenda';
import type { ShopVisit } from '#shared/hub-ui/hub';
import { attributes, html, type Markup } from '#shared/lib/markup';
import type { UnknownRecord } from '#shared/lib/records';
import { MAX_PRIZE_ROWS } from '#shared/tournament/formats/prizes';
import { CUSTOM_FIELDS_MAX } from '#shared/tournament/setup/custom-fields';
import { button, type Content } from '#shared/ui/kit/button';
import { checkBox, selectField, type TextFieldOptions, textArea, textField } from '#shared/ui/kit/fields';
import { type Entered, pageEvents } from '#shared/ui/page-module/page-events';
import { editor } from './edited-event';
import { DRAFT_LABELS, type EventDraft } from './event-draft';

/** Controls that show what the draft holds, and change it as they are changed. */

type NamesOf<Value> = {
  /**
   * Each name maps to itself where its field fits Value and to never otherwise, and indexing by
   * all names then drops the nevers. Of { title: string; isOpen: boolean }, NamesOf<string> leaves
   * 'title', so a check box for a text field is a type error.
   */
  [Name in keyof EventDraft]: EventDraft[Name] extends Value ? Name : never;
}[keyof EventDraft];
type TextName = NamesOf<string>;
type FlagName = NamesOf<boolean>;

/** What the draft has any number of, in rows. */
const ROWS = {
  agenda: {
    max: AGENDA_MAX_ITEMS,
    // A new row has all of its cells from the start, blank, and is pushed into the draft's own
    // array.
    add: ({ agenda }: EventDraft) => agenda.push({ start: '', end: '', label: '' }),
  },
  places: { max: MAX_PRIZE_ROWS, add: ({ places }: EventDraft) => places.push({ label: '' }) },
  playerFields: {
    max: CUSTOM_FIELDS_MAX,
    add: ({ playerFields }: EventDraft) => playerFields.push({ name: '', type: 'number', options: '' }),
  },
} as const;
type RowsName = keyof typeof ROWS;

/**
 * The address of one cell. The row is text here because it comes back from the page; the drawing
 * functions count it as a number.
 */
interface Cell {
  list: RowsName;
  row: string;
  cell: string;
}

function enter({ name, value }: Entered & { name: TextName }, visit: ShopVisit): void {
  const { draft } = editor(visit);
  if (!draft) return;
  // What begins and ends on one day goes on doing so.
  if (name === 'startDate' && draft.endDate === draft.startDate) draft.endDate = value;
  // Stored last, because the comparison above needs the old start date. With both on 2 May, a
  // start of 9 May moves the end to 9 May too; an end of 3 May would have stayed.
  draft[name] = value;
}

/**
 * An entry for a row that does not exist is dropped: in a list of three, row "3" finds nothing.
 */
function enterCell({ list, row, cell, value }: Entered & Cell, visit: ShopVisit): void {
  const rows: Record<string, string>[] = editor(visit).draft?.[list] ?? [];
  const found = rows[Number(row)];
  if (found) found[cell] = value;
}

/**
 * Text fields report through inputs and select fields through changes, which is why enter and
 * enter-cell are registered under both.
 */
const on = pageEvents<ShopVisit>()({
  actions: {
    'add-row'({ list }: { list: RowsName }, visit) {
      const { draft } = editor(visit);
      if (draft) ROWS[list].add(draft);
    },
    'remove-row'({ list, row }: { list: RowsName; row: string }, visit) {
      // Rows are known by position, so the later ones move up: after row 1 of three is removed,
      // the former row 2 is row 1, and the next drawing numbers it so.
      editor(visit).draft?.[list].splice(Number(row), 1);
    },
  },
  inputs: { enter, 'enter-cell': enterCell },
  changes: {
    enter,
    'enter-cell': enterCell,
    // A check box tells its state by checked, not by value, so it can not share enter.
    check({ name, checked }: Entered & { name: FlagName }, visit) {
      const { draft } = editor(visit);
      if (draft) draft[name] = checked;
    },
  },
});

export const draftFieldEvents = on;

interface Look extends Pick<TextFieldOptions, 'type' | 'hint' | 'note' | 'control'> {
  label?: string;
  isWide?: boolean;
}

const wide = (isWide = false) => (isWide ? 'qlmr-oh-fields__wide' : undefined);

export function draftText(draft: EventDraft, name: TextName, { isWide, ...look }: Look = {}): Markup {
  // The order of the spread matters: a label in look replaces the usual one of the draft, while
  // the class name comes last and can not be replaced.
  const given = { label: DRAFT_LABELS[name], ...look, className: wide(isWide) };
  return textField({ ...given, name, value: draft[name], on: on.input('enter', { name }) });
}

export function draftArea(draft: EventDraft, name: TextName, control: UnknownRecord): Markup {
  const given = { label: DRAFT_LABELS[name], control, className: wide(true) };
  return textArea({ ...given, name, value: draft[name], on: on.input('enter', { name }) });
}

export function draftChoice(
  draft: EventDraft,
  name: TextName,
  options: readonly { value: string; label: string }[],
  { isWide, hint }: Pick<Look, 'isWide' | 'hint'> = {},
): Markup {
  const look = { name, label: DRAFT_LABELS[name], hint, className: wide(isWide) };
  return selectField({ ...look, options, value: draft[name], on: on.change('enter', { name }) });
}

export function draftCheck(draft: EventDraft, name: FlagName, hint?: string): Markup {
  return html`
    <div class="qlmr-oh-fields__wide" data-key="check-${name}" data-takes-notes>
      ${checkBox({ name, label: DRAFT_LABELS[name], checked: draft[name], on: on.change('check', { name }) })}
      ${hint && html`<p class="qlmr-oh-note">${hint}</p>`}
    </div>`;
}

interface RowsOptions {
  list: RowsName;
  /** What stands in each row, beside the button that removes it. */
  drawRow(index: number): Content;
  addLabel: string;
  /** Said once there are as many as there can be. */
  fullNote?: string;
}

export function draftRows(draft: EventDraft, { list, drawRow, addLabel, fullNote }: RowsOptions): Markup {
  // Not just equal: a draft that already holds more rows than the limit counts as full too. This
  // is where the limit is applied, by disabling the button; add itself does not look at it.
  const isFull = draft[list].length >= ROWS[list].max;
  return html`
    <div class="qlmr-oh-rows" data-key="${list}">
      ${[...draft[list].keys()].map(
        (row) => html`
          <div class="qlmr-oh-rows__row" data-key="${row}" data-takes-notes>
            ${drawRow(row)}
            ${button('Remove', { size: 'sm', look: 'ghost', on: on.action('remove-row', { list, row }) })}
          </div>`,
      )}
      <div>${button(addLabel, { size: 'sm', disabled: isFull, on: on.action('add-row', { list }) })}</div>
      ${isFull && fullNote && html`<p class="qlmr-oh-note">${fullNote}</p>`}
    </div>`;
}

/**
 * The id is made from the address alone, for example event-agenda-0-start, so other code can find
 * a cell by the same three parts.
 */
export function cellId({ list, row, cell }: { list: RowsName; row: number; cell: string }): string {
  return `event-${list}-${row}-${cell}`;
}

/** One text of a row. Its label is said by screen readers alone. */
export function draftCell(
  draft: EventDraft,
  at: { list: RowsName; row: number; cell: string },
  label: string,
  control: UnknownRecord = {},
): Markup {
  // The same address makes the id and travels with the event, so the control and the value that
  // enterCell changes stay together. Whatever control holds is spread last and wins over the
  // attributes before it.
  const { list, row, cell } = at;
  const rows: readonly Record<string, string>[] = draft[list];
  return html`
    <input${attributes({ id: cellId(at), 'aria-label': label, value: rows[row]?.[cell], ...control })}${on.input('enter-cell', at)}>`;
}

export function draftCellChoice(
  draft: EventDraft,
  at: { list: RowsName; row: number; cell: string },
  label: string,
  options: readonly { value: string; label: string }[],
): Markup {
  const { list, row, cell } = at;
  const rows: readonly Record<string, string>[] = draft[list];
  // When no option has this value, none is marked and the browser shows the first one while the
  // draft keeps its own. The options therefore need to include what a new row starts with, such as
  // 'number' for the type of a player field.
  const current = rows[row]?.[cell];
  return html`
    <select${attributes({ id: cellId(at), 'aria-label': label })}${on.change('enter-cell', at)}>
      ${options.map(({ value, label }) => html`<option${attributes({ value, selected: value === current })}>${label}</option>`)}
    </select>`;
}
