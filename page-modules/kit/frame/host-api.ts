import { givenList, type Read, readOr, type Schema } from '#shared/lib/reading';
import { isRecord } from '#shared/lib/records';

/** The host's answer to a request of a page module. `status` is 0 if there was no answer. */
export interface ApiResult {
  ok: boolean;
  status: number;
  data: unknown;
  /** A POST that got no answer. The service may have carried it out. */
  isLost?: boolean;
}

export type HostRequest<Args extends unknown[]> = (...args: Args) => Promise<ApiResult>;

export type HostApi = HostRequest<[method: string, path: string, body?: unknown]>;

export type HostUpload = HostRequest<[path: string, file: File]>;

/**
 * Wraps a request function of the host so that it never throws: a missing function, an exception and an invalid answer
 * all become a failed `ApiResult`.
 */
export function hostRequest<Args extends unknown[]>(request: unknown): HostRequest<Args> {
  return async (...args) => {
    try {
      const answer: unknown = typeof request === 'function' ? await request(...args) : null;
      if (isRecord(answer) && (answer.ok === true || Number(answer.status) > 0))
        return { ok: answer.ok === true, status: Number(answer.status) || 0, data: answer.data ?? null };
    } catch (error) {
      console.error('The request function of a host has thrown an error', error);
    }
    return { ok: false, status: 0, data: null, ...(args[0] === 'POST' && { isLost: true }) };
  };
}

/** Sends a DELETE and treats 404 as success: somebody else has already deleted it. */
export async function sendDelete({ api }: { api: HostApi }, path: string): Promise<ApiResult> {
  const answer = await api('DELETE', path);
  return answer.status === 404 ? { ...answer, ok: true } : answer;
}

/** The parsed data of an answer, or null if the request failed or the data is invalid. */
export function broughtBy<S extends Schema>(answer: ApiResult, schema: S): Read<S> | null {
  return answer.ok ? readOr(schema, answer.data, null) : null;
}

/** The data of a binary answer, or null if there is none. */
export function bytesBroughtBy({ ok, data }: ApiResult): Uint8Array<ArrayBuffer> | null {
  if (!ok) return null;
  if (data instanceof ArrayBuffer) return new Uint8Array(data);
  return data instanceof Uint8Array ? new Uint8Array(data) : null;
}

/** The entries of an answer that is either a list or an object with a list under `name`, or null if it has none. */
export function listBroughtBy<S extends Schema>(answer: ApiResult, name: string, entry: S): Read<S>[] | null {
  const data = isRecord(answer.data) ? answer.data[name] : answer.data;
  return broughtBy({ ...answer, data }, givenList(entry));
}

/** Calls an optional function of the host. An exception in it must not break the module. */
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
