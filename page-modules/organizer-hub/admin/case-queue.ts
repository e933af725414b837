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

/** Something that somebody has to decide about. */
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
  /** Those that are listed until others are chosen. */
  first: Status;
  perPage: number;
  /** Said of an empty list. */
  none: string;
  /** The name of the field in which something is noted of a case. */
  notesName?: string;
  /** Which of the section's lists it is, as `load` has it. */
  part?: string;
  /** Null when nothing new has come. */
  bring(
    visit: Visit,
    wanted: Wanted<Status>,
  ): Promise<{ cases: Item[]; total: number | null | undefined } | null>;
  /** Another case was opened, or none is open any more. */
  onTurn?(visit: Visit): void;
}

interface FilterOption<Status> {
  value: Status;
  label: string;
}

/** How a case ends. */
export type Verdict = 'RESOLVED' | 'DISMISSED';

const VERDICTS = {
  RESOLVED: { yes: 'Resolve', done: 'Report resolved.' },
  DISMISSED: { yes: 'Dismiss', done: 'Report dismissed.' },
} as const satisfies Record<Verdict, object>;

interface Closing<Item> {
  /** Asked after "Resolve" or "Dismiss". */
  question(item: Item): string;
  send(visit: Visit, item: Item, verdict: Verdict, notes: string): Promise<ApiResult>;
}

/**
 * A list of cases by their status, page after page, of which one at a time can be open. The section draws them, and
 * names what their controls do in its own table.
 */
export function caseQueue<Item extends Case, Status extends string>(options: QueueOptions<Item, Status>) {
  const { statuses, first, perPage, none, notesName = 'notes', part, bring, onTurn } = options;
  const own = kept((_: Visit) => ({
    status: first,
    page: 1,
    total: 0,
    /** Null until they have come. */
    cases: null as Item[] | null,
    openId: '',
    /** What was typed of cases, by their ids. It stays while others are looked at. */
    typed: new Map<string, string>(),
  }));

  const caseOf = (visit: Visit, id: string) => own(visit).cases?.find((one) => one.id === id);

  function turnTo(visit: Visit, id: string): void {
    own(visit).openId = id;
    onTurn?.(visit);
  }

  /** Something was decided about a case. Whoever has gone on to the next one stays there. */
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
    // Others may have decided about the last of this page.
    const lastPage = Math.max(1, pageCount(queue, perPage));
    if (queue.cases.length > 0 || queue.page <= lastPage) return;
    queue.page = lastPage;
    await load(visit);
  }

  return {
    load,
    settle,
    /** Leaves none open. */
    fold: (visit: Visit) => turnTo(visit, ''),
    /** What to ask before notes are lost that were typed, or null. */
    unsaved(visit: Visit): string | null {
      const { cases, typed } = own(visit);
      const isTyped = ({ id, adminNotes = '' }: Item) => (typed.get(id) ?? adminNotes) !== adminNotes;
      return cases?.some(isTyped) ? LOSES_TEXT : null;
    },
    /** The one that is open. */
    opened: (visit: Visit) => caseOf(visit, own(visit).openId),

    /** The handler that lists the cases of a status. */
    filter({ filter }: { filter: string }, visit: Visit): Promise<void> | undefined {
      const status = statuses.find(({ value }) => value === filter)?.value;
      if (!status) return undefined;
      forgetVerdict(visit);
      Object.assign(own(visit), { status, page: 1 });
      turnTo(visit, '');
      return load(visit);
    },
    /** The handler that turns to the page before or after. */
    turnPage({ dir }: { dir: Direction }, visit: Visit): Promise<void> | undefined {
      if (!stepPage(visit, own(visit), perPage, dir)) return undefined;
      turnTo(visit, '');
      return load(visit);
    },
    /** The handler that opens a case, or closes it. */
    toggle({ id }: { id: string }, visit: Visit): void {
      turnTo(visit, own(visit).openId === id ? '' : id);
      forgetVerdict(visit);
    },
    /** The handler of what is typed about the one that is open. */
    note({ value }: Entered, visit: Visit): void {
      const { openId, typed } = own(visit);
      typed.set(openId, value);
    },

    /** The handler that ends a case, with what was noted of it. */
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

    /** `on` leads to `filter`. */
    drawFilter: (visit: Visit, on: (filter: Status) => Markup): Markup =>
      segmented({ label: 'Status', options: statuses, value: own(visit).status, on }),
    /** How many there are, once that is known. */
    drawTotal: (visit: Visit): Content => own(visit).cases && `${own(visit).total} total`,
    /** `on` leads to `note`. */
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
    /** `on` leads to `turnPage`. */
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

/** The buttons that end a case. `on` leads to the handler that `closing` made. */
export function verdictButtons(on: (status: Verdict) => Markup): Markup[] {
  return [
    button(VERDICTS.RESOLVED.yes, { accent: 'green', on: on('RESOLVED') }),
    button(VERDICTS.DISMISSED.yes, { on: on('DISMISSED') }),
  ];
}
