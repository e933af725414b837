import { useEffect, useRef, useState } from 'react';
import { messageOf } from '../api/answers';
import { useToastStore } from '../toasts/toast-store';

/**
 * Something that one waits for, one at a time, and that says why when it came to nothing: to whoever has left
 * meanwhile by a toast.
 */
export function useTask(failure: string) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const isRunning = useRef(false);
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);

  async function run(task: () => Promise<void>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    setError(null);
    try {
      await task();
    } catch (reason) {
      const text = messageOf(reason) || failure;
      if (isHere.current) setError(text);
      else useToastStore.getState().push({ title: text, tone: 'error' });
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }
  return { isBusy, error, setError, run, isHere };
}
