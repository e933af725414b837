import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { NumberRange } from './filter-facet';

const COMMIT_DELAY_MS = 250;

interface Draft {
  range: NumberRange;
  isCommitted: boolean;
}

/**
 * What has been typed into a range. It is passed on once the typing pauses or the filter closes, and stays until the
 * screen says what the range is.
 */
export function useRangeDraft(chosen: NumberRange, isOpen: boolean, onCommit: (range: NumberRange) => void) {
  const [draft, setDraft] = useState<Draft | null>(null);
  const commit = useEffectEvent(onCommit);

  // In the layout phase, so that whoever closes the filter can wait for it.
  useLayoutEffect(() => {
    if (!draft || draft.isCommitted) return;
    const passOn = () => {
      setDraft({ ...draft, isCommitted: true });
      commit(draft.range);
    };
    if (!isOpen) return passOn();
    const timer = setTimeout(passOn, COMMIT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [draft, isOpen]);

  const takeChosen = useEffectEvent((isAnswer: boolean) => {
    // A late answer leaves alone what has been typed since.
    if (isAnswer || !isOpen) setDraft((now) => (now?.isCommitted ? null : now));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: other bounds are the screen's answer.
  useEffect(() => takeChosen(true), [chosen.min, chosen.max]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same bounds, told anew, are one for a closed filter.
  useEffect(() => takeChosen(false), [chosen]);

  const range = draft?.range ?? chosen;
  const edit = (change: Partial<NumberRange>) =>
    setDraft({ range: { ...range, ...change }, isCommitted: false });
  return [range, edit] as const;
}
