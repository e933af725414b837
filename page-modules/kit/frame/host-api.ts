import { givenList, type Read, readOr, type Schema } from '#shared/lib/reading';
import { isRecord } from '#shared/lib/records';

/** What a host answers for a page module's request. The status is 0 when no answer came. */
export interface ApiResult {
  ok: boolean;
  status: number;
  data: unknown;
}

export type HostRequest<Args extends unknown[]> = (...args: Args) => Promise<ApiResult>;

export type HostApi = HostRequest<[method: string, path: string, body?: unknown]>;

export type HostUpload = HostRequest<[path: string, file: File]>;

/**
 * The host's own function made safe to call: it always answers, and with a failure when the host has none, throws,
 * rejects or answers something else.
 */
export function hostRequest<Args extends unknown[]>(request: unknown): HostRequest<Args> {
  return async (...args) => {
    try {
      const answer: unknown = typeof request === 'function' ? await request(...args) : null;
      if (isRecord(answer))
        return { ok: answer.ok === true, status: Number(answer.status) || 0, data: answer.data ?? null };
    } catch (error) {
      console.error('The host of a page module could not ask the service', error);
    }
    return { ok: false, status: 0, data: null };
  };
}

/** Deletes something of which it doesn't matter who has done it: what is gone already counts as deleted. */
export async function sendDelete({ api }: { api: HostApi }, path: string): Promise<ApiResult> {
  const answer = await api('DELETE', path);
  return answer.status === 404 ? { ...answer, ok: true } : answer;
}

/** What an answer brings, or null when the request failed or brought something else. */
export function broughtBy<S extends Schema>(answer: ApiResult, schema: S): Read<S> | null {
  return answer.ok ? readOr(schema, answer.data, null) : null;
}

/** The bytes of an answer that was asked for as such, or null when none came. */
export function bytesBroughtBy({ ok, data }: ApiResult): Uint8Array<ArrayBuffer> | null {
  if (!ok) return null;
  if (data instanceof ArrayBuffer) return new Uint8Array(data);
  return data instanceof Uint8Array ? new Uint8Array(data) : null;
}

/** The entries of an answer that is a list itself or holds one by this name, or null when it brings none. */
export function listBroughtBy<S extends Schema>(answer: ApiResult, name: string, entry: S): Read<S>[] | null {
  const data = isRecord(answer.data) ? answer.data[name] : answer.data;
  return broughtBy({ ...answer, data }, givenList(entry));
}

/** Calls a function of the host's, if it has one. A mistake in it must not end what the module does. */
export function attempt<Args extends unknown[], Answer>(
  call: ((...args: Args) => Answer) | null | undefined,
  ...args: Args
): Answer | undefined {
  try {
    return typeof call === 'function' ? call(...args) : undefined;
  } catch {
    return undefined;
  }
}
