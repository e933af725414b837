import { type Change, changeHandler } from '#modules/kit/frame/changes';
import type { Desk } from './desk';

/** The handler of something that changes the tournament: `actions: { drop: change<{ id: string }>({ … }) }`. */
export function change<Data extends object = object>(given: Change<Data, Desk>) {
  return changeHandler<Data, Desk>({
    ...given,
    ask(data, desk) {
      const question = given.ask?.(data, desk);
      // "Cancel" may be what is asked about.
      return question ? { no: 'Back', ...question } : null;
    },
  });
}
