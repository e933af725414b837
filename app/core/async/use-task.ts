import { useEffect, useRef, useState } from 'react';
import { messageOf } from '../api/answers';
import { useToastStore } from '../toasts/toast-store';

/** Whether the component is still on screen, for what comes later. */
function useIsHere() {
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  return isHere;
}

/** Has a component show what went wrong, or a toast where it has gone meanwhile. */
export function useFailureText(show: (text: string) => void): (text: string) => void {
  const isHere = useIsHere();
  return (text) => {
    if (isHere.current) show(text);
    else useToastStore.getState().push({ title: text, tone: 'error' });
  };
}

/**
 * Something that one waits for, one at a time, and that says why when it came to nothing: to whoever has left
 * meanwhile by a toast.
 */
export function useTask(failure: string) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const isRunning = useRef(false);
  const isHere = useIsHere();
  const fail = useFailureText(setError);

  async function run(task: () => Promise<void>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    setError(null);
    try {
      await task();
    } catch (reason) {
      fail(messageOf(reason) || failure);
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }
  return { isBusy, error, setError, run, isHere };
}
