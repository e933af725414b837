import { LOSES_TEXT } from '#modules/kit/frame/ask-before-leaving';
import { fieldValues } from '#modules/kit/frame/field-values';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import type { Entered } from '#modules/kit/frame/page-events';
import { button, type Content } from '#modules/kit/pieces/button';
import { empty } from '#modules/kit/pieces/notices';
import { segmented } from '#modules/kit/pieces/segmented';
import type { Visit } from '#modules/organizer-hub/hub';
import { html, type Markup } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import { decision, forgetVerdict } from './decision';
import { whenLoaded } from './loading';
import { adminPager, type Direction, pageCount, stepPage } from './pager';
import { adminField } from './pieces';

/** A report that has to be resolved or dismissed. */
interface Case {
  id: string;
  adminNotes?: string;
}

interface Wanted<Status> {
  status: Status;
  page: number;
}

interface QueueOptions<Item extends Case, Status extends string> {
  statuses: readonly FilterOption<Status>[];
  /** The status that is selected at first. */
  first: Status;
  perPage: number;
  /** Text of an empty list. */
  none: string;
  /** Name of the notes field. */
  notesName?: string;
  /** Names the list if the section has several, as `part` of `loadSection`. */
  part?: string;
  /** Loads one page. Resolves to null after an error or if the answer is outdated. */
  bring(
    visit: Visit,
    wanted: Wanted<Status>,
  ): Promise<{ cases: Item[]; total: number | null | undefined } | null>;
  /** Called when another case was opened or the open one was closed. */
  onTurn?(visit: Visit): void;
}

interface FilterOption<Status> {
  value: Status;
  label: string;
}

/** The decision about a case. */
export type Verdict = 'RESOLVED' | 'DISMISSED';

const VERDICTS = {
  RESOLVED: { yes: 'Resolve', done: 'Report resolved.' },
  DISMISSED: { yes: 'Dismiss', done: 'Report dismissed.' },
} as const satisfies Record<Verdict, object>;

interface Closing<Item> {
  /** The rest of the question after "Resolve" or "Dismiss", for example "this report about …?". */
  question(item: Item): string;
  send(visit: Visit, item: Item, verdict: Verdict, notes: string): Promise<ApiResult>;
}

/**
 * A paged list of cases, filtered by status. One case at a time can be open. The section draws the cases and connects
 * the functions below to its controls.
 */
export function caseQueue<Item extends Case, Status extends string>(options: QueueOptions<Item, Status>) {
  const { statuses, first, perPage, none, notesName = 'notes', part, bring, onTurn } = options;
  const own = kept((_: Visit) => ({
    status: first,
    page: 1,
    total: 0,
    /** Null until loaded. */
    cases: null as Item[] | null,
    openId: '',
    /** Case id → unsaved notes. They are kept while other cases are open. */
    typed: new Map<string, string>(),
  }));

  const caseOf = (visit: Visit, id: string) => own(visit).cases?.find((one) => one.id === id);

  function turnTo(visit: Visit, id: string): void {
    own(visit).openId = id;
    onTurn?.(visit);
  }

  /** Call after a case was decided. Closes it, unless the user has already opened another one. */
  function settle(visit: Visit, id: string): void {
    own(visit).typed.delete(id);
    if (own(visit).openId === id) turnTo(visit, '');
  }

  async function load(visit: Visit): Promise<void> {
    const queue = own(visit);
    const answer = await bring(visit, queue);
    if (!answer) return;
    queue.cases = answer.cases;
    queue.total = answer.total ?? answer.cases.length;
    // The page may no longer exist, because others have decided the cases on it.
    const lastPage = Math.max(1, pageCount(queue, perPage));
    if (queue.cases.length > 0 || queue.page <= lastPage) return;
    queue.page = lastPage;
    await load(visit);
  }

  return {
    load,
    settle,
    /** Closes the open case. */
    fold: (visit: Visit) => turnTo(visit, ''),
    /** The question to ask before unsaved notes are discarded, or null if there are none. */
    unsaved(visit: Visit): string | null {
      const { cases, typed } = own(visit);
      const isTyped = ({ id, adminNotes = '' }: Item) => (typed.get(id) ?? adminNotes) !== adminNotes;
      return cases?.some(isTyped) ? LOSES_TEXT : null;
    },
    /** The open case. */
    opened: (visit: Visit) => caseOf(visit, own(visit).openId),

    /** Handler: selects a status. */
    filter({ filter }: { filter: string }, visit: Visit): Promise<void> | undefined {
      const status = statuses.find(({ value }) => value === filter)?.value;
      if (!status) return undefined;
      forgetVerdict(visit);
      Object.assign(own(visit), { status, page: 1 });
      turnTo(visit, '');
      return load(visit);
    },
    /** Handler: opens the previous or next page. */
    turnPage({ dir }: { dir: Direction }, visit: Visit): Promise<void> | undefined {
      if (!stepPage(visit, own(visit), perPage, dir)) return undefined;
      turnTo(visit, '');
      return load(visit);
    },
    /** Handler: opens or closes a case. */
    toggle({ id }: { id: string }, visit: Visit): void {
      turnTo(visit, own(visit).openId === id ? '' : id);
      forgetVerdict(visit);
    },
    /** Handler: stores the notes of the open case while they are typed. */
    note({ value }: Entered, visit: Visit): void {
      const { openId, typed } = own(visit);
      typed.set(openId, value);
    },

    /** Creates the handler that resolves or dismisses a case, with the typed notes. */
    closing({ question, send }: Closing<Item>) {
      const close = decision<{ id: string; status: Verdict; notes: string }>({
        ask({ id, status }, visit) {
          const item = caseOf(visit, id);
          const { yes } = VERDICTS[status];
          return item ? { message: `${yes} ${question(item)}`, yes } : null;
        },
        send({ id, status, notes }, visit) {
          const item = caseOf(visit, id);
          return item ? send(visit, item, status, notes) : 'This report is gone.';
        },
        failure: 'Could not update the report',
        done(_, visit, { id, status }) {
          settle(visit, id);
          return VERDICTS[status].done;
        },
        reload: load,
      });
      return (given: { id: string; status: Verdict }, visit: Visit, control?: HTMLElement) => {
        const notes = fieldValues(visit.frame.root).text(notesName).trim();
        return isOneOf(Object.keys(VERDICTS), given.status) && close({ ...given, notes }, visit, control);
      };
    },

    /** `on` connects the options to `filter`. */
    drawFilter: (visit: Visit, on: (filter: Status) => Markup): Markup =>
      segmented({ label: 'Status', options: statuses, value: own(visit).status, on }),
    /** The number of cases, or null until loaded. */
    drawTotal: (visit: Visit): Content => own(visit).cases && `${own(visit).total} total`,
    /** `on` connects the field to `note`. */
    drawNotes(visit: Visit, on: Markup): Markup {
      const { openId, typed } = own(visit);
      return adminField({
        name: notesName,
        label: 'Admin notes (optional)',
        value: typed.get(openId) ?? caseOf(visit, openId)?.adminNotes,
        rows: 2,
        on,
        control: { maxlength: 1000 },
      });
    },
    /** `on` connects the buttons to `turnPage`. */
    draw: (visit: Visit, drawCase: (item: Item) => Markup, on: (dir: Direction) => Markup): Markup => html`
      ${whenLoaded(
        visit,
        own(visit).cases,
        (cases) => (cases.length === 0 ? empty(none) : cases.map(drawCase)),
        part,
      )}
      ${adminPager(own(visit), perPage, on)}`,
    isOpen: (visit: Visit, { id }: Item) => own(visit).openId === id,
  };
}

/** The buttons to resolve or dismiss a case. `on` connects them to a handler made by `closing`. */
export function verdictButtons(on: (status: Verdict) => Markup): Markup[] {
  return [
    button(VERDICTS.RESOLVED.yes, { accent: 'green', on: on('RESOLVED') }),
    button(VERDICTS.DISMISSED.yes, { on: on('DISMISSED') }),
  ];
}
