import { useEffect, useState } from 'react';

const QUIET_MS = 300;

interface SearchText {
  /** As it's typed. */
  text: string;
  /** What is searched for: the text once nobody has typed for a while. */
  sought: string;
  setText: (text: string) => void;
  /** Empties both at once. */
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
