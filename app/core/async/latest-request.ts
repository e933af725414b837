import { sameSession } from '../session/session';

/**
 * For requests of one kind that replace each other. `begin` opens a new one and answers a question to ask when
 * its answer arrives: is it still the newest, and for the same player? Else the answer is to be dropped.
 */
export function latestRequest() {
  let newest = 0;
  return {
    begin(): () => boolean {
      newest += 1;
      const mine = newest;
      const isSameSession = sameSession();
      return () => mine === newest && isSameSession();
    },
    /** Drops whatever is under way, as when its screen goes. */
    cancel() {
      newest += 1;
    },
  };
}
