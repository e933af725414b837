/** Runs the task immediately and then at every interval, until the returned function is called. */
export function startPolling(task: () => void, intervalMs: number): () => void {
  task();
  const timer = setInterval(task, intervalMs);
  return () => clearInterval(timer);
}
