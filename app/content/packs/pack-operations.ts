interface Operation {
  kind: 'download' | 'removal';
  outcome: Promise<boolean>;
  request: AbortController;
}

/**
 * Runs one operation per pack at a time. A second request of the same kind shares the result of the running one. A
 * request of the other kind aborts it and starts afterwards, so that the last request wins.
 */
export function packOperations() {
  const latest = new Map<string, Operation>();

  return (
    packId: string,
    kind: Operation['kind'],
    work: (signal: AbortSignal) => Promise<boolean>,
  ): Promise<boolean> => {
    const before = latest.get(packId);
    if (before?.kind === kind) return before.outcome;
    before?.request.abort();
    const request = new AbortController();
    const outcome = Promise.allSettled([before?.outcome])
      .then(() => work(request.signal))
      .finally(() => {
        if (latest.get(packId)?.request === request) latest.delete(packId);
      });
    latest.set(packId, { kind, outcome, request });
    return outcome;
  };
}
