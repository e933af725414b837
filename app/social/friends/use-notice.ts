import { useEffect, useState } from 'react';

const NOTICE_MS = 2500;

/** A short line about what was just done. The next one takes its place, for as long as every other. */
export function useNotice(): [text: string | null, show: (text: string) => void] {
  const [notice, setNotice] = useState<{ text: string } | null>(null);
  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => setNotice(null), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [notice]);
  return [notice?.text ?? null, (text) => setNotice({ text })];
}
