import type { Visit } from '#shared/hub-ui/hub';
import { html, type Markup } from '#shared/lib/markup';
import { button, type Content } from '#shared/ui/kit/button';
import { textArea } from '#shared/ui/kit/fields';
import { empty } from '#shared/ui/kit/notices';
import { segmented } from '#shared/ui/kit/segmented';
import { LOSES_TEXT } from '#shared/ui/page-module/ask-before-leaving';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { decision, forgetVerdict } from './decision';
import { whenLoaded } from './loading';
import { adminPager, pageCount } from './pieces';
import { shownAtFirst, tellShown } from './shown';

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
 * adds the queue's events to its own.
 */
export function caseQueue<Item extends Case, Status extends string>(options: QueueOptions<Item, Status>) {
  const { statuses, first, perPage, none, part, bring, onTurn } = options;
  const own = kept((visit: Visit) => ({
    status: shownAtFirst(
      visit,
      statuses.map(({ value }) => value),
      first,
    ),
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

  function notesOf(visit: Visit): string {
    const { openId, typed } = own(visit);
    return typed.get(openId) ?? caseOf(visit, openId)?.adminNotes ?? '';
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

  function list(visit: Visit, page: number): Promise<void> {
    Object.assign(own(visit), { page, cases: null });
    turnTo(visit, '');
    return load(visit);
  }

  const tell = (visit: Visit) => tellShown(visit, part ?? '', own(visit).status);

  const on = pageEvents<Visit>()({
    actions: {
      listCases({ status }: { status: Status }, visit) {
        forgetVerdict(visit);
        own(visit).status = status;
        tell(visit);
        return list(visit, 1);
      },
      turnPage: ({ page }: { page: string }, visit) => list(visit, Number(page)),
      openCase({ id }: { id: string }, visit) {
        turnTo(visit, own(visit).openId === id ? '' : id);
        forgetVerdict(visit);
      },
    },
    inputs: {
      noteCase({ value }, visit) {
        const { openId, typed } = own(visit);
        typed.set(openId, value);
      },
    },
  });

  return {
    events: on,
    load,
    /** Has the address name the list. */
    tell,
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

    /** The handler that ends a case, with what was noted of it. */
    closing({ question, send }: Closing<Item>) {
      const close = decision<{ id: string; verdict: Verdict; notes: string }>({
        ask({ id, verdict }, visit) {
          const item = caseOf(visit, id);
          const { yes } = VERDICTS[verdict];
          return item ? { message: `${yes} ${question(item)}`, yes } : null;
        },
        send({ id, verdict, notes }, visit) {
          const item = caseOf(visit, id);
          return item ? send(visit, item, verdict, notes) : 'This report is gone.';
        },
        failure: 'Could not update the report',
        async done(_, visit, { id, verdict }) {
          own(visit).typed.delete(id);
          // Whoever has gone on to the next one stays there.
          if (own(visit).openId === id) turnTo(visit, '');
          await load(visit);
          return VERDICTS[verdict].done;
        },
      });
      return ({ id, verdict }: { id: string; verdict: Verdict }, visit: Visit) =>
        close({ id, verdict, notes: notesOf(visit).trim() }, visit);
    },

    /** What is noted of the one that is open. */
    notes: (visit: Visit) => notesOf(visit).trim(),

    drawFilter: (visit: Visit): Markup =>
      segmented({
        label: 'Status',
        options: statuses,
        value: own(visit).status,
        on: (status) => on.action('listCases', { status }),
      }),
    /** How many there are, once that is known. */
    drawTotal: (visit: Visit): Content => own(visit).cases && `${own(visit).total} total`,
    drawNotes: (visit: Visit): Markup =>
      textArea({
        name: 'notes',
        label: 'Admin notes (optional)',
        value: notesOf(visit),
        on: on.input('noteCase'),
        control: { rows: 2, maxlength: 1000 },
      }),
    draw: (visit: Visit, drawCase: (item: Item) => Markup): Markup => html`
      ${whenLoaded(
        visit,
        own(visit).cases,
        (cases) => (cases.length === 0 ? empty(none) : cases.map(drawCase)),
        part,
      )}
      ${adminPager(own(visit), perPage, (page) => on.action('turnPage', { page }))}`,
    /** What makes the head of a case open it, for `caseRow`. */
    opens: (visit: Visit, { id }: Item) => ({
      key: id,
      isOpen: own(visit).openId === id,
      on: on.action('openCase', { id }),
    }),
  };
}

/** The buttons that end a case. `on` leads to the handler that `closing` made. */
export function verdictButtons(on: (verdict: Verdict) => Markup): Markup[] {
  return [
    button(VERDICTS.RESOLVED.yes, { accent: 'green', on: on('RESOLVED') }),
    button(VERDICTS.DISMISSED.yes, { on: on('DISMISSED') }),
  ];
}
