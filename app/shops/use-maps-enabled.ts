import { madeBy, record } from '#shared/lib/reading';
import { callService } from '../core/api/call-service';
import { type AnswerCache, cachedRequest } from '../core/async/cached-request';
import { useAnswer } from '../core/async/use-answer';

const answers: AnswerCache<boolean> = new Map();

function askForMaps(): Promise<boolean> {
  return callService('/api/config/maps', record({ enabled: madeBy(Boolean) }), { via: fetch }).then(
    ({ enabled }) => enabled,
    () => false,
  );
}

/** Whether the service offers maps. Asked only once; false until the answer has arrived. */
export function useMapsEnabled(): boolean {
  const { answer } = useAnswer('maps', () => cachedRequest(answers, 'maps', Infinity, askForMaps));
  return answer ?? false;
}
