import { type Change, changeHandler } from '#modules/kit/frame/changes';
import type { Desk } from './desk';

/** Returns a handler that changes the tournament: `actions: { drop: change<{ id: string }>({ … }) }`. */
export function change<Data extends object = object>(given: Change<Data, Desk>) {
  return changeHandler<Data, Desk>({
    ...given,
    ask(data, desk) {
      const question = given.ask?.(data, desk);
      // Not "Cancel", which would be ambiguous if the question is about cancelling something.
      return question ? { no: 'Back', ...question } : null;
    },
  });
}
