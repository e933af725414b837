export const TOURNAMENT_REJOIN_DELAYS_MS = [1000, 2000, 4000, 8000, 8000];

/** Schedules further attempts to rejoin while the service isn't ready. The delay grows with each one. */
export function rejoinBackoff(rejoin: () => void) {
  let tries = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function resetTournamentRejoin(): void {
    tries = 0;
    clearTimeout(timer);
    timer = undefined;
  }

  return {
    resetTournamentRejoin,
    scheduleTournamentRejoin(): void {
      if (timer !== undefined) return;
      const delay = TOURNAMENT_REJOIN_DELAYS_MS[tries];
      if (delay === undefined) {
        resetTournamentRejoin();
        return;
      }
      tries += 1;
      timer = setTimeout(() => {
        timer = undefined;
        rejoin();
      }, delay);
    },
  };
}
