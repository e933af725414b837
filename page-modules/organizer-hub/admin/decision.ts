import { type Change, isBusy, outcome, say } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { Problem } from '#modules/kit/frame/problem';
import { change, hubApiErrorText } from '#modules/organizer-hub/change';
import type { Visit } from '#modules/organizer-hub/hub';
import type { Markup } from '#shared/lib/markup';
import { anything, read, type Schema } from '#shared/lib/reading';
import { denySection } from './loading';

/** The place (see `changes.ts`) that all decisions of a section share. */
const DECISIONS = 'decisions';

interface Decision<Data> extends Pick<Change<Data, Visit>, 'send' | 'refused'> {
  /** For slow requests that needn't hold up other decisions, such as uploads. */
  place?: Change<Data, Visit>['place'];
  /** The question to confirm first, with a "Cancel" button. */
  ask?(data: Data, visit: Visit): { message: string; yes: string } | null;
  /** Error text for answers without a message of their own. */
  failure: string | ((data: Data) => string);
  /** The success message. */
  done: string | ((answer: ApiResult, visit: Visit, data: Data) => string | null);
  /** Reloads what was changed. Nothing waits for it. */
  reload?(visit: Visit): unknown;
  /** Schema of the answer. An answer that doesn't match counts as failed. */
  brings?: Schema;
  /** Makes the error text, by default with `hubApiErrorText`. */
  explain?(answer: ApiResult, failure: string): string;
}

/**
 * Creates the handler of an administrator's action. Each section runs one at a time, and `verdict` draws the result.
 */
export function decision<Data extends object = object>({
  ask,
  failure,
  explain = hubApiErrorText,
  refused = (answer, visit) => denySection(visit, answer),
  brings = anything,
  send,
  done,
  reload,
  ...given
}: Decision<Data>) {
  return change<Data, Visit>({
    place: DECISIONS,
    ...given,
    saidIn: DECISIONS,
    reloads: false,
    ask(data, visit) {
      const question = ask?.(data, visit);
      return question ? { ...question, danger: true } : null;
    },
    refused,
    done(answer, visit, data) {
      const said = typeof done === 'string' ? done : done(answer, visit, data);
      void reload?.(visit);
      return said;
    },
    send(data, visit) {
      const request = send(data, visit);
      if (!(request instanceof Promise)) return request;
      return request.then((answer) => checked(answer, brings));
    },
    failure: (answer, data) => explain(answer, typeof failure === 'string' ? failure : failure(data)),
  });
}

function checked(answer: ApiResult | Problem, brings: Schema): ApiResult | Problem {
  if (answer instanceof Problem) return answer;
  return answer.ok && !read(brings, answer.data).success ? { ...answer, ok: false } : answer;
}

/** Whether an action is still running. */
export function isDeciding(visit: Visit): boolean {
  return isBusy(visit, DECISIONS);
}

/** Draws the result of the last action. */
export function verdict(visit: Visit): Markup | null {
  return outcome(visit, DECISIONS);
}

/** Shows an error in the place of `verdict`. */
export function complain(visit: Visit, text: string): void {
  say(visit, DECISIONS, { tone: 'error', text });
}

/** Clears the result. */
export function forgetVerdict(visit: Visit): void {
  say(visit, DECISIONS, null);
}
