import { useEffect, useState } from 'react';

const QUIET_MS = 300;

interface SearchText {
  /** The current text of the field. */
  text: string;
  /** The text to search for. It follows `text` after a pause in typing. */
  sought: string;
  setText: (text: string) => void;
  /** Empties `text` and `sought` at once. */
  clear: () => void;
}

export function useSearchText(initial: string | (() => string) = ''): SearchText {
  const [text, setText] = useState(initial);
  const [sought, setSought] = useState(initial);
  useEffect(() => {
    const timer = setTimeout(() => setSought(text), QUIET_MS);
    return () => clearTimeout(timer);
  }, [text]);
  return {
    text,
    sought,
    setText,
    clear() {
      setText('');
      setSought('');
    },
  };
}
