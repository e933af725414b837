import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { NumberRange } from './filter-facet';

const COMMIT_DELAY_MS = 250;

interface Draft {
  range: NumberRange;
  isCommitted: boolean;
}

/**
 * The text of a range filter while it is being typed. It is reported to the screen when the user stops typing or closes
 * the filter, and kept until the screen passes a new range.
 */
export function useRangeDraft(chosen: NumberRange, isOpen: boolean, onCommit: (range: NumberRange) => void) {
  const [draft, setDraft] = useState<Draft | null>(null);
  const commit = useEffectEvent(onCommit);

  // A layout effect, so that `flushSync` in the toolbar can wait for it.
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
    // If the user has typed again meanwhile, a late update from the screen must not replace the text.
    if (isAnswer || !isOpen) setDraft((now) => (now?.isCommitted ? null : now));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: new limits mean that the screen has applied the draft.
  useEffect(() => takeChosen(true), [chosen.min, chosen.max]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: while closed, a new object with equal limits counts, too.
  useEffect(() => takeChosen(false), [chosen]);

  const range = draft?.range ?? chosen;
  const edit = (change: Partial<NumberRange>) =>
    setDraft({ range: { ...range, ...change }, isCommitted: false });
  return [range, edit] as const;
}
