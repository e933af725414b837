import { useEffect, useState } from 'react';

const NOTICE_MS = 2500;

/** A short confirmation that disappears after a while. A new one replaces it and restarts the time. */
export function useNotice(): [text: string | null, show: (text: string) => void] {
  const [notice, setNotice] = useState<{ text: string } | null>(null);
  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => setNotice(null), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [notice]);
  return [notice?.text ?? null, (text) => setNotice({ text })];
}
