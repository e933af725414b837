import { hubApiErrorText } from '#shared/hub-ui/change';
import { either, filledText, list, read, record } from '#shared/lib/reading';
import type { ApiResult } from '#shared/ui/page-module/host-api';

/** What is wrong with the tournament that an event should run. */
const TournamentProblems = record({ errors: list(either(filledText, record({ message: filledText }))) });

/** No more are said than somebody can mend at once. */
const PROBLEMS_SHOWN = 4;

/** What is said of a refused event or of its tournament. */
export function eventErrorText(answer: ApiResult, fallback: string): string {
  const { data } = answer;
  const { success, output } = read(TournamentProblems, data);
  if (success && output.errors.length > 0) {
    const texts = output.errors.map((problem) => (typeof problem === 'string' ? problem : problem.message));
    return `Tournament settings: ${texts.slice(0, PROBLEMS_SHOWN).join(' ')}`;
  }
  return hubApiErrorText(answer, fallback);
}
