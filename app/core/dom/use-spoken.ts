import { useEffect } from 'react';
import { announce } from '#modules/kit/dom/announce';

/** Announces the text to screen readers whenever it changes. "" announces nothing. */
export function useSpoken(text: string): void {
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
}
