interface Operation {
  kind: 'download' | 'removal';
  outcome: Promise<boolean>;
  request: AbortController;
}

/**
 * Lets one thing at a time happen to a pack. Who asks for what is under way already shares its outcome; anything else
 * ends that and begins after it, so that the pack is left as it was asked for last.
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
