import { forgetPlayerValues, storedText } from '#modules/kit/device/stored-value';
import { listenerList } from '../async/listeners';

/**
 * Who is signed in, for everything that talks to the service. A sign-in that isn't remembered lives in memory
 * only, so nothing else may read the token from storage.
 */
const storedToken = storedText('device', 'vyr_authToken');
const storedPlayerId = storedText('device', 'vyr_playerId');

let token = storedToken.read();
let playerId = storedPlayerId.read();
let remembered = token !== null;
let ending = new AbortController();
const listeners = listenerList();

export function sessionToken(): string | null {
  return token;
}

export function sessionPlayerId(): string | null {
  return playerId;
}

export function setSessionPlayerId(id: string | null): void {
  playerId = id;
  store();
}

export interface Session {
  token: string;
  playerId: string | null;
  remember: boolean;
}

export function currentSession(): Session | null {
  return token === null ? null : { token, playerId, remember: remembered };
}

export function beginSession(session: Session): void {
  // Whoever was remembered may not have been let in before somebody else signed in.
  if (token !== null && session.playerId !== playerId) forgetPlayerValues();
  remembered = session.remember;
  token = session.token;
  playerId = session.playerId;
  store();
  changed();
}

/** Forgets the player here and on this device. */
export function endSession(): void {
  remembered = false;
  token = null;
  playerId = null;
  store();
  // Before the stores of the next session read what is kept.
  forgetPlayerValues();
  changed();
}

function store() {
  storedToken.write(remembered ? token : null);
  // A guest may have a profile, too.
  storedPlayerId.write(remembered || token === null ? playerId : null);
}

function changed() {
  const ended = ending;
  ending = new AbortController();
  ended.abort();
  listeners.tell();
}

/** Aborted when the session changes. What is done in the player's name takes it along, and ends with them. */
export function sessionSignal(): AbortSignal {
  return ending.signal;
}

/** Calls the listener whenever a session begins or ends; answers the function that removes it. */
export const onSessionTokenChange = listeners.add;

/**
 * A question to ask when an answer arrives: is the player who asked still signed in? What arrives for somebody
 * else is to be dropped.
 */
export function sameSession(): () => boolean {
  const { signal } = ending;
  return () => !signal.aborted;
}
