import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { NumberRange } from './filter-facet';

const COMMIT_DELAY_MS = 250;

/**
 * What is being typed into a range. It is passed on once the typing pauses or the filter closes, and gives way only
 * when the chosen bounds themselves change.
 */
export function useRangeDraft(
  { min, max }: NumberRange,
  isOpen: boolean,
  onCommit: (range: NumberRange) => void,
) {
  const [draft, setDraft] = useState<NumberRange>({ min, max });
  const [pending, setPending] = useState<NumberRange | null>(null);
  const known = useRef<NumberRange>({ min, max });

  useEffect(() => {
    // A screen that answers late says what was passed on, while more may have been typed.
    if (known.current.min === min && known.current.max === max) return;
    known.current = { min, max };
    setDraft({ min, max });
    setPending(null);
  }, [min, max]);

  const commit = useEffectEvent((range: NumberRange) => {
    known.current = range;
    setPending(null);
    onCommit(range);
  });
  // In the layout phase, so that whoever closes the filter can wait for it.
  useLayoutEffect(() => {
    if (!pending) return;
    if (!isOpen) return commit(pending);
    const timer = setTimeout(() => commit(pending), COMMIT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [pending, isOpen]);

  const edit = (change: Partial<NumberRange>) => {
    const next = { ...draft, ...change };
    setDraft(next);
    setPending(next);
  };
  return [draft, edit] as const;
}
