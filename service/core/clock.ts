interface Alarm {
  at: number;
  task: () => void;
  timer?: NodeJS.Timeout;
}

/** The service's own time, which tests move on instead of waiting. */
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
    /** Runs the task then, unless the returned function is called before. */
    after(ms: number, task: () => void): () => void {
      const alarm: Alarm = { at: nowMs() + ms, task };
      alarms.add(alarm);
      arm(alarm);
      return () => {
        clearTimeout(alarm.timer);
        alarms.delete(alarm);
      };
    },
    /** What is due on the way happens in its order, and so does what that sets off. */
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
