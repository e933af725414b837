/** The service's own time, which tests move on instead of waiting. */
export function clock() {
  let aheadMs = 0;
  return {
    now: () => new Date(Date.now() + aheadMs),
    advance(ms: number): void {
      aheadMs += ms;
    },
  };
}

export type Now = () => Date;
