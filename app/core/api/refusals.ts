import type { ApiErrorCode } from '#shared/api/errors';
import { isRecord } from '#shared/lib/records';

/** Refusals that the whole client answers, whichever call or event brings them. */

/** May answer a promise of whether the player has accepted the terms. */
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

/** For the body of a request that was refused. Answers whether the request should be sent again. */
export async function notifyRefusal(body: unknown): Promise<boolean> {
  if (hasCode(body, 'TOS_REQUIRED')) return (await notifyTosRequired()) ?? false;
  passEmailUnverified(body);
  return false;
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
