import { currentSession, type Session, sessionToken } from './session';

/**
 * All windows of the running application have one session. It goes from one to the other directly and never through
 * storage, which would keep a sign-in that is for this run only.
 */
const windows = new BroadcastChannel('qlmr.session');

const ASK = 'who is signed in?';

/** Tells the other windows who is signed in here by now. */
export function shareSession(): void {
  windows.postMessage(currentSession());
}

/** Asks for the session of the windows that were there before, and hears whenever theirs changes. */
export function followSession(follow: (session: Session | null) => void): void {
  windows.onmessage = ({ data }: MessageEvent<Session | null | typeof ASK>) => {
    if (data === ASK) {
      if (currentSession()) shareSession();
    } else if ((data?.token ?? null) !== sessionToken()) follow(data);
  };
  if (!currentSession()) windows.postMessage(ASK);
}
