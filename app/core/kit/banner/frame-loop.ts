/** Calls `draw` for every frame while it runs, with the milliseconds since it was started. */
export function frameLoop(draw: (elapsedMs: number) => void) {
  let request: number | undefined;
  let startedAt: number | undefined;

  const step = (now: number) => {
    startedAt ??= now;
    draw(now - startedAt);
    request = requestAnimationFrame(step);
  };

  return {
    start() {
      request ??= requestAnimationFrame(step);
    },
    stop() {
      if (request !== undefined) cancelAnimationFrame(request);
      request = undefined;
      startedAt = undefined;
    },
  };
}
