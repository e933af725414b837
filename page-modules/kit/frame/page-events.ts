import { attributes, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import type { FieldValues } from './field-values';

/** What the handler of a field is told beside the data of its control. */
export interface Entered {
  value: string;
  checked: boolean;
  files: readonly File[];
}

/** What the handler of a form is told beside the data of the form. */
export interface Sent {
  fields: FieldValues;
  /** Empties the form, which a redraw never does: what is drawn there shows again. */
  empty(): void;
}

/**
 * Does what a control is for, with the data that was drawn into it. A method, so that a handler may ask for more than
 * every one of its kind is told: the control then has to carry it.
 */
type Handler<Told, Context> = {
  handle(given: Told, context: Context, control: HTMLElement): unknown;
}['handle'];

type Handlers<Told, Context> = Readonly<Record<string, Handler<Told, Context>>>;

/** What is told to the handlers of each kind. */
interface ToldTo {
  /** A button or a link was pressed. */
  action: object;
  /** A form was sent. */
  form: Sent;
  /** The value of a field is settled: an option was chosen, or the field left. */
  change: Entered;
  /** A field is being typed into, which comes at every key. */
  input: Entered;
}

export type EventKind = keyof ToldTo;

/** The data that a handler asks for beyond what it is told anyway. */
type DataOf<Handler, Told> = Handler extends (...args: infer Args) => unknown
  ? Args extends [infer Given, ...unknown[]]
    ? Omit<Given, keyof Told>
    : object
  : never;

type Drawn<Data> = { [Key in keyof Data]: string extends Data[Key] ? string | number : Data[Key] };

/** A table that was left out has no names, although its type would take any. */
type NameIn<Table> = string extends keyof Table ? never : keyof Table & string;

type Attributes<Table, Told> = <Name extends NameIn<Table>>(
  name: Name,
  ...data: keyof DataOf<Table[Name], Told> extends never ? [] : [data: Drawn<DataOf<Table[Name], Told>>]
) => Markup;

/** The handlers of a page, as its frame finds them. */
export interface PageEvents<Context> {
  handlerOf(kind: EventKind, control: HTMLElement): Handler<never, Context> | undefined;
}

/** What a control does whose table is one of these. */
export function handlerIn<Context>(
  tables: readonly PageEvents<Context>[],
  kind: EventKind,
  control: HTMLElement,
): Handler<never, Context> | undefined {
  return tables.map((table) => table.handlerOf(kind, control)).find(Boolean);
}

let tablesSoFar = 0;

/**
 * The table of what the controls of a page do, by their names. It has a function for each kind, which writes the
 * attributes that lead from a control to its handler: a control without a handler, or without the data that it needs,
 * doesn't compile. `namesFields` has its fields tell others their names, too, in `data-field`.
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

/** The events of a piece that several pages show. Its handlers are given the piece's own record, made of the page's. */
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

/** They name the table, too: another one in the page may have the same name for something else. */
function attributesOf(kind: EventKind, table: string, namesFields = false) {
  return (name: string, data: object = {}) =>
    attributes({
      [`data-${kind}`]: name,
      [`data-${kind}-in`]: table,
      'data-field': namesFields && name,
      ...Object.fromEntries(Object.entries(data).map(([key, value]) => [dataName(key), value])),
    });
}

/** As browsers name the attribute of a `dataset` entry. */
function dataName(key: string): string {
  return `data-${key.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)}`;
}
