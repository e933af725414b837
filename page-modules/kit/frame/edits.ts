import { recordOf } from '#shared/lib/records';
import { type ApiResult, type HostApi, hostRequest } from './host-api';
import { Problem } from './problem';

type Value = string | number | boolean | null | undefined;

/** `Body` if it holds one plain value: alone it can't undo anything that others have changed beside it. */
type OneValue<Body> = Body extends unknown
  ? [keyof Body] extends [never]
    ? never
    : {
        [Name in keyof Body]: [Exclude<keyof Body, Name | number>, Body[Name]] extends [never, Value]
          ? Body[Name]
          : never;
      }
  : never;

/**
 * What page modules ask the service by. It takes no PATCH or PUT of more than one value: those go through `sendEdit`, or
 * through `replace` if they are meant to undo what stands there.
 */
export interface ServiceApi {
  <Body extends object>(
    method: 'PATCH' | 'PUT',
    path: string,
    body: Body & OneValue<Body>,
  ): Promise<ApiResult>;
  <Method extends string>(
    method: Method extends 'PATCH' | 'PUT' ? never : Method,
    path: string,
    body?: unknown,
  ): Promise<ApiResult>;
}

/** The host's own function made safe to call, as by `hostRequest`. */
export function serviceApi(request: unknown): ServiceApi {
  return hostRequest<Parameters<HostApi>>(request);
}

interface Edit<Known, Body> {
  method?: 'PATCH' | 'PUT';
  path: string;
  /** The record as it was last loaded. */
  known: Known;
  /** Brings the newest record if it comes at once (`broughtAtOnce`). Only records that are polled anyway do without. */
  newest?(): Promise<Known | null | undefined>;
  /** Makes the body of the newest record and of what was changed here. It has to check again what came of both. */
  body(newest: Known): Body;
}

/**
 * Saves an edit of a record that others may have changed since it was loaded, so that their changes stay. A good answer
 * holds what was sent, with what the service told of it laid over.
 */
export async function sendEdit<Known, Body extends object>(
  page: { api: ServiceApi },
  { method = 'PATCH', path, known, newest, body }: Edit<Known, Body>,
): Promise<ApiResult | Extract<Body, Problem>> {
  const made = body((newest && (await newest())) ?? known);
  if (made instanceof Problem) return made as Extract<Body, Problem>;
  const answer = await replace(page, method, path, made);
  return answer.ok ? { ...answer, data: { ...made, ...recordOf(answer.data) } } : answer;
}

/** Sends several values in place of whatever stands there, as a new message or the decision of a case. */
export function replace(
  { api }: { api: ServiceApi },
  method: 'PATCH' | 'PUT',
  path: string,
  body: object,
): Promise<ApiResult> {
  const send: HostApi = api;
  return send(method, path, body);
}
