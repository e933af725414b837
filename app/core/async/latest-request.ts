import { sameSession } from '../session/session';

/**
 * For requests that replace each other. `begin` starts one and returns a function to call when the answer arrives: if
 * it returns false, a newer request was started or another player signed in, and the answer must be dropped.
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
    /** Ignores the answer of a pending request, e.g. when the screen is closed. */
    cancel() {
      newest += 1;
    },
  };
}
