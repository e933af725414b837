import { useEffect, useRef } from 'react';

/** Shows the top of the element when something else comes into it, however far that of before was scrolled. */
export function useTopOnChange(shown: number | string, block: ScrollLogicalPosition = 'start') {
  const top = useRef<HTMLDivElement>(null);
  const before = useRef(shown);
  useEffect(() => {
    if (before.current !== shown) top.current?.scrollIntoView({ block });
    before.current = shown;
  }, [shown, block]);
  return top;
}
