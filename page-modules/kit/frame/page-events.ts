import { attributes, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import type { FieldValues } from './field-values';

/** Passed to the handlers of fields, together with the data attributes of the field. */
export interface Entered {
  value: string;
  checked: boolean;
  files: readonly File[];
}

/** Passed to the handlers of forms, together with the data attributes of the form. */
export interface Sent {
  fields: FieldValues;
  /** Resets the form. A redraw doesn't: it keeps what the user has typed. */
  empty(): void;
}

/**
 * Handles an event of a control and gets the data that was drawn into it. Declared as a method, because method
 * parameters are bivariant: a handler may require more data than `Told`, and the control then has to provide it.
 */
type Handler<Told, Context> = {
  handle(given: Told, context: Context, control: HTMLElement): unknown;
}['handle'];

type Handlers<Told, Context> = Readonly<Record<string, Handler<Told, Context>>>;

/** What each kind of handler gets besides the data of its control. */
interface ToldTo {
  /** A click on a button or link. */
  action: object;
  /** A submitted form. */
  form: Sent;
  /** A committed value: an option was chosen, or a changed field lost the focus. */
  change: Entered;
  /** Every keystroke in a field. */
  input: Entered;
}

export type EventKind = keyof ToldTo;

/** The data that a handler requires beyond `Told`. */
type DataOf<Handler, Told> = Handler extends (...args: infer Args) => unknown
  ? Args extends [infer Given, ...unknown[]]
    ? Omit<Given, keyof Told>
    : object
  : never;

type Drawn<Data> = { [Key in keyof Data]: string extends Data[Key] ? string | number : Data[Key] };

/** An omitted table is inferred as a record with any string as key: it must not offer any name. */
type NameIn<Table> = string extends keyof Table ? never : keyof Table & string;

type Attributes<Table, Told> = <Name extends NameIn<Table>>(
  name: Name,
  ...data: keyof DataOf<Table[Name], Told> extends never ? [] : [data: Drawn<DataOf<Table[Name], Told>>]
) => Markup;

/** The handlers of a page, for `PageFrame`. */
export interface PageEvents<Context> {
  handlerOf(kind: EventKind, control: HTMLElement): Handler<never, Context> | undefined;
}

/** Finds the handler of a control in several tables. */
export function handlerIn<Context>(
  tables: readonly PageEvents<Context>[],
  kind: EventKind,
  control: HTMLElement,
): Handler<never, Context> | undefined {
  return tables.map((table) => table.handlerOf(kind, control)).find(Boolean);
}

let tablesSoFar = 0;

/**
 * Declares the handlers of a page by name. For each kind, the result has a function that returns the attributes which
 * connect a control to its handler: a control with an unknown handler or without the required data doesn't compile.
 * `namesFields` adds the name as `data-field`, for hosts and their scripts.
 */
export function pageEvents<Context>({ namesFields = false } = {}) {
  return <
    Actions extends Handlers<object, Context>,
    Forms extends Handlers<Sent, Context>,
    Changes extends Handlers<Entered, Context>,
    Inputs extends Handlers<Entered, Context>,
  >(tables: {
    actions?: Actions;
    forms?: Forms;
    changes?: Changes;
    inputs?: Inputs;
  }) => {
    tablesSoFar += 1;
    const id = String(tablesSoFar);
    const { actions = {}, forms = {}, changes = {}, inputs = {} } = tables;
    const byKind: Record<EventKind, Readonly<Record<string, Handler<never, Context>>>> = {
      action: actions,
      form: forms,
      change: changes,
      input: inputs,
    };
    return {
      action: attributesOf('action', id) as Attributes<Actions, object>,
      form: attributesOf('form', id) as Attributes<Forms, Sent>,
      change: attributesOf('change', id, namesFields) as Attributes<Changes, Entered>,
      input: attributesOf('input', id, namesFields) as Attributes<Inputs, Entered>,
      handlerOf(kind: EventKind, { dataset }: HTMLElement) {
        return dataset[`${kind}In`] === id ? ownValue(byKind[kind], dataset[kind]) : undefined;
      },
    };
  };
}

/**
 * Adapts the events of a component that several pages use: `pieceOf` derives the component's context from the page's.
 */
export function pieceEvents<Piece, Page>(
  events: PageEvents<Piece>,
  pieceOf: (page: Page) => Piece,
): PageEvents<Page> {
  return {
    handlerOf(kind, control) {
      const handle = events.handlerOf(kind, control);
      return handle && ((given, page) => handle(given, pieceOf(page), control));
    },
  };
}

/** The attributes include the id of the table, because another table in the page may use the same name. */
function attributesOf(kind: EventKind, table: string, namesFields = false) {
  return (name: string, data: object = {}) =>
    attributes({
      [`data-${kind}`]: name,
      [`data-${kind}-in`]: table,
      'data-field': namesFields && name,
      ...Object.fromEntries(Object.entries(data).map(([key, value]) => [dataName(key), value])),
    });
}

/** The attribute name of a `dataset` key. */
function dataName(key: string): string {
  return `data-${key.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`;
}
