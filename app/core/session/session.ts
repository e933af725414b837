import { forgetPlayerValues, storedText } from '#modules/kit/device/stored-value';
import { listenerList } from '../async/listeners';

/**
 * The current session. One that isn't remembered is only kept in memory, so always get the token from here and never
 * from localStorage.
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
  // The stored player may never have been confirmed, so `endSession` didn't run for them. Remove their stored values
  // now.
  if (token !== null && session.playerId !== playerId) forgetPlayerValues();
  remembered = session.remember;
  token = session.token;
  playerId = session.playerId;
  store();
  changed();
}

/** Ends the session and forgets the player on this device. */
export function endSession(): void {
  remembered = false;
  token = null;
  playerId = null;
  store();
  // Do this before `changed`: the stores of the next session read these values.
  forgetPlayerValues();
  changed();
}

function store() {
  storedToken.write(remembered ? token : null);
  // Guests can have a profile. Their player id is stored without a token.
  storedPlayerId.write(remembered || token === null ? playerId : null);
}

function changed() {
  const ended = ending;
  ending = new AbortController();
  ended.abort();
  listeners.tell();
}

/** Aborted when the session ends. Pass it to requests in the player's name. */
export function sessionSignal(): AbortSignal {
  return ending.signal;
}

/** Calls the listener when a session begins or ends. Returns the function that removes it. */
export const onSessionTokenChange = listeners.add;

/**
 * Returns a function to call when an answer arrives: false means that the session has changed since, and the answer
 * must be dropped.
 */
export function sameSession(): () => boolean {
  const { signal } = ending;
  return () => !signal.aborted;
}
