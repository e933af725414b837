import { useRef, useState } from 'react';
import { messageOf } from '../api/answers';

/** Something that one waits for, one at a time, and that says why when it came to nothing. */
export function useTask(failure: string) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const isRunning = useRef(false);

  async function run(task: () => Promise<void>): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    setError(null);
    try {
      await task();
    } catch (reason) {
      setError(messageOf(reason) || failure);
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }
  return { isBusy, error, setError, run };
}
