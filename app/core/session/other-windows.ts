import { currentSession, type Session, sessionToken } from './session';

/**
 * All windows of the client share one session. It is sent directly between them and not through localStorage, which
 * would keep a session that the player didn't want to be remembered.
 */
const windows = new BroadcastChannel('qlmr.session');

const ASK = 'who is signed in?';

/** Sends the current session to the other windows. */
export function shareSession(): void {
  windows.postMessage(currentSession());
}

/** Asks the other windows for their session, and calls `follow` whenever it differs from the one in this window. */
export function followSession(follow: (session: Session | null) => void): void {
  windows.onmessage = ({ data }: MessageEvent<Session | null | typeof ASK>) => {
    if (data === ASK) {
      if (currentSession()) shareSession();
    } else if ((data?.token ?? null) !== sessionToken()) follow(data);
  };
  if (!currentSession()) windows.postMessage(ASK);
}
