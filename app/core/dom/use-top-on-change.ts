import { useEffect, useRef } from 'react';

/** The `ref` of an element that is scrolled into view whenever `shown`, the key of its content, changes. */
export function useTopOnChange(shown: number | string, block: ScrollLogicalPosition = 'start') {
  const top = useRef<HTMLDivElement>(null);
  const before = useRef(shown);
  useEffect(() => {
    if (before.current !== shown) top.current?.scrollIntoView({ block });
    before.current = shown;
  }, [shown, block]);
  return top;
}
