import type { ApiErrorCode } from '#shared/api/errors';
import { isRecord } from '#shared/lib/records';

/** Refusals that open a prompt in any screen, whether they came as a response or as an event of a connection. */

/** May return a promise of whether the player accepted the terms. */
type TosRequiredHandler = () => Promise<boolean> | void;

let onTosRequired: TosRequiredHandler | null = null;

export function setTosRequiredHandler(handler: TosRequiredHandler): void {
  onTosRequired = handler;
}

export function notifyTosRequired(): ReturnType<TosRequiredHandler> {
  return onTosRequired?.();
}

export function notifyEmailUnverified(): void {
  window.dispatchEvent(new Event('qlmr:email-unverified'));
}

function hasCode(value: unknown, code: ApiErrorCode): boolean {
  return isRecord(value) && value.code === code;
}

/** Opens the prompt for the body of a refused request. Returns whether to send the request again. */
export async function notifyRefusal(body: unknown): Promise<boolean> {
  if (hasCode(body, 'TOS_REQUIRED')) return (await notifyTosRequired()) ?? false;
  passEmailUnverified(body);
  return false;
}

/** For acknowledgements of single messages on a connection: `installEmailUnverifiedHook` only sees events. */
export function passEmailUnverified<T>(answer: T): T {
  if (hasCode(answer, 'EMAIL_UNVERIFIED')) notifyEmailUnverified();
  return answer;
}

interface Connection {
  onAny(listener: (event: string, ...args: unknown[]) => void): unknown;
}

function watchFor(code: ApiErrorCode, notify: () => void) {
  return (socket: Connection): void => {
    socket.onAny((_event, ...args) => {
      if (args.some((arg) => hasCode(arg, code))) notify();
    });
  };
}

export const installTosRequiredHook = watchFor('TOS_REQUIRED', notifyTosRequired);
export const installEmailUnverifiedHook = watchFor('EMAIL_UNVERIFIED', notifyEmailUnverified);
