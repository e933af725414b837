import { type Change, isBusy, outcome, say } from '#modules/kit/frame/changes';
import type { ApiResult } from '#modules/kit/frame/host-api';
import { Problem } from '#modules/kit/frame/problem';
import { change, hubApiErrorText } from '#modules/organizer-hub/change';
import type { Visit } from '#modules/organizer-hub/hub';
import type { Markup } from '#shared/lib/markup';
import { anything, read, type Schema } from '#shared/lib/reading';
import { denySection } from './loading';

/** What is said of a section's decisions, and that they come one after another. */
const DECISIONS = 'decisions';

interface Decision<Data> extends Pick<Change<Data, Visit>, 'send' | 'refused'> {
  /** For what takes its time, and nothing else has to wait for. */
  place?: Change<Data, Visit>['place'];
  /** Asked first, with "Cancel" beside the answer. */
  ask?(data: Data, visit: Visit): { message: string; yes: string } | null;
  /** Said when the service itself doesn't say what went wrong. */
  failure: string | ((data: Data) => string);
  /** Said once it is done, or what answers that. */
  done: string | ((answer: ApiResult, visit: Visit, data: Data) => string | null);
  /** Brings the newest of what was changed, for which nobody waits. */
  reload?(visit: Visit): unknown;
  /** What the answer has to bring. Without it nothing counts as done. */
  brings?: Schema;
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

/** Whether one is being carried out. */
export function isDeciding(visit: Visit): boolean {
  return isBusy(visit, DECISIONS);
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
