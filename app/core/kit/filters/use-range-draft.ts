import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { NumberRange } from './filter-facet';

const COMMIT_DELAY_MS = 250;

interface Draft {
  range: NumberRange;
  isCommitted: boolean;
}

/**
 * What is being typed into a range. It is passed on once the typing pauses or the filter closes; from then on the
 * range is what the screen says.
 */
export function useRangeDraft(chosen: NumberRange, isOpen: boolean, onCommit: (range: NumberRange) => void) {
  const [draft, setDraft] = useState<Draft | null>(null);

  const commit = useEffectEvent(onCommit);
  // In the layout phase, so that whoever closes the filter can wait for it.
  useLayoutEffect(() => {
    if (!draft) return;
    if (!isOpen) {
      if (!draft.isCommitted) commit(draft.range);
      setDraft(null);
      return;
    }
    if (draft.isCommitted) return;
    const timer = setTimeout(() => {
      setDraft({ ...draft, isCommitted: true });
      commit(draft.range);
    }, COMMIT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [draft, isOpen]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other bounds are the screen's answer.
  useEffect(() => {
    // A late one leaves alone what has been typed since.
    setDraft((now) => (now?.isCommitted ? null : now));
  }, [chosen.min, chosen.max]);

  const range = draft?.range ?? chosen;
  const edit = (change: Partial<NumberRange>) =>
    setDraft({ range: { ...range, ...change }, isCommitted: false });
  return [range, edit] as const;
}
