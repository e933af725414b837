import type { ApiErrorCode } from '#shared/api/errors';
import { isRecord } from '#shared/lib/records';

/** Refusals that the whole client answers, whichever call or event brings them. */

let onTosRequired: (() => void) | null = null;

export function setTosRequiredHandler(handler: () => void): void {
  onTosRequired = handler;
}

export function notifyTosRequired(): void {
  onTosRequired?.();
}

export function notifyEmailUnverified(): void {
  window.dispatchEvent(new Event('qlmr:email-unverified'));
}

function hasCode(value: unknown, code: ApiErrorCode): boolean {
  return isRecord(value) && value.code === code;
}

/** For the body of a request that was refused. */
export function notifyRefusal(body: unknown): void {
  if (hasCode(body, 'TOS_REQUIRED')) notifyTosRequired();
  else passEmailUnverified(body);
}

/** For answers to single messages of a connection, which its hooks don't see. */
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
