import { useEffect, useRef, useState } from 'react';
import { messageOf } from '../api/answers';
import { useToastStore } from '../toasts/toast-store';

/** A ref that tells whether the component is still mounted. */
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

/** Shows an error text in the component, or as a toast if it was unmounted meanwhile. */
export function useFailureText(show: (text: string) => void): (text: string) => void {
  const isHere = useIsHere();
  return (text) => {
    if (isHere.current) show(text);
    else useToastStore.getState().push({ title: text, tone: 'error' });
  };
}

/**
 * Runs one task at a time, e.g. the request of a button. An error is shown by the component, or as a toast if it was
 * unmounted meanwhile.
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
