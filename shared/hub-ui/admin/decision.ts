import { change, hubApiErrorText } from '#shared/hub-ui/change';
import type { Visit } from '#shared/hub-ui/hub';
import type { Markup } from '#shared/lib/markup';
import { type Change, outcome, say } from '#shared/ui/page-module/changes';
import type { ApiResult } from '#shared/ui/page-module/host-api';
import { isRefusal } from './loading';

/** What is said of a section's decisions, and that they come one after another. */
const DECISIONS = 'decisions';

interface Decision<Data> extends Pick<Change<Data, Visit>, 'send' | 'done'> {
  /** Asked first, with "Cancel" beside the answer. */
  ask?(data: Data, visit: Visit): { message: string; yes: string } | null;
  /** Said when the service itself doesn't say what went wrong. */
  failure: string | ((data: Data) => string);
  /** What to make of a refusal, where that takes more. */
  explain?(answer: ApiResult, failure: string): string;
}

/**
 * The handler of something that is decided here: one at a time in each section, and all of them are told of in the
 * line that `verdict` draws.
 */
export function decision<Data extends object = object>({
  ask,
  failure,
  explain = hubApiErrorText,
  ...given
}: Decision<Data>) {
  const decide = change<Data, Visit>({
    ...given,
    place: DECISIONS,
    reloads: false,
    ask(data, visit) {
      const question = ask?.(data, visit);
      return question ? { ...question, no: 'Cancel', danger: true } : null;
    },
    refused: (answer, visit) => isRefusal(visit, answer),
    failure: (answer, data) => explain(answer, typeof failure === 'string' ? failure : failure(data)),
  });
  return async (data: Data, visit: Visit) => {
    await decide(data, visit);
    visit.frame.redraw();
    // What was pressed may stand far below.
    const said = visit.frame.root.querySelector('.qlmr-oh-adm .qlmr-form-message');
    said?.scrollIntoView({ block: 'nearest' });
  };
}

/** What came of the last decision. */
export function verdict(visit: Visit): Markup | null {
  return outcome(visit, DECISIONS);
}

/** Says there why something couldn't be shown. */
export function complain(visit: Visit, text: string): void {
  say(visit, DECISIONS, { tone: 'error', text });
}

/** Takes back what was said of it. */
export function forgetVerdict(visit: Visit): void {
  say(visit, DECISIONS, null);
}
