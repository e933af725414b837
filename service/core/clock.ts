interface Alarm {
  at: number;
  task: () => void;
  timer?: NodeJS.Timeout;
}

/** The service's clock. Tests move it forward with `advance` instead of waiting. */
export function clock() {
  let aheadMs = 0;
  const alarms = new Set<Alarm>();
  const nowMs = () => Date.now() + aheadMs;

  function arm(alarm: Alarm): void {
    clearTimeout(alarm.timer);
    alarm.timer = setTimeout(() => ring(alarm), alarm.at - nowMs()).unref();
  }

  function ring(alarm: Alarm): void {
    clearTimeout(alarm.timer);
    if (alarms.delete(alarm)) alarm.task();
  }

  return {
    now: () => new Date(nowMs()),
    /** Runs `task` after `ms`; the returned function cancels it. */
    after(ms: number, task: () => void): () => void {
      const alarm: Alarm = { at: nowMs() + ms, task };
      alarms.add(alarm);
      arm(alarm);
      return () => {
        clearTimeout(alarm.timer);
        alarms.delete(alarm);
      };
    },
    /**
     * Moves the clock forward and runs the tasks that become due, in order of time, including those that they schedule.
     */
    advance(ms: number): void {
      const end = nowMs() + ms;
      for (;;) {
        const [next] = [...alarms].filter(({ at }) => at <= end).sort((a, b) => a.at - b.at);
        if (!next) break;
        aheadMs += Math.max(0, next.at - nowMs());
        ring(next);
      }
      aheadMs += Math.max(0, end - nowMs());
      alarms.forEach(arm);
    },
  };
}

export type Clock = ReturnType<typeof clock>;
export type Now = () => Date;
