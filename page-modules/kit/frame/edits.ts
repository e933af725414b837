import { recordOf } from '#shared/lib/records';
import { type ApiResult, type HostApi, hostRequest } from './host-api';
import { Problem } from './problem';

type Value = string | number | boolean | null | undefined;

/**
 * `Body` if it has a single plain value, else never: a single value can't overwrite other fields that somebody else has
 * changed.
 */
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
 * Calls the service for page modules. PATCH and PUT only accept a single value: edits of several fields go through
 * `sendEdit`, and bodies that are meant to overwrite everything through `replace`.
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

/** Wraps the host's request function with `hostRequest`. */
export function serviceApi(request: unknown): ServiceApi {
  return hostRequest<Parameters<HostApi>>(request);
}

interface Edit<Known, Body> {
  method?: 'PATCH' | 'PUT';
  path: string;
  /** The record as it was last loaded. */
  known: Known;
  /** Loads the current record, with `broughtAtOnce`. Only needed if `body` uses the record. */
  newest?(): Promise<Known | null | undefined>;
  /**
   * Applies the user's changes to the current record. It must validate the result again, because the record may have
   * changed.
   */
  body(newest: Known): Body;
}

/**
 * Saves an edit without undoing what others have changed in the record since it was loaded. The data of a successful
 * answer is the sent body, overlaid with what the service returned.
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

/** Sends several values that overwrite the stored ones on purpose, such as a new message or the decision of a case. */
export function replace(
  { api }: { api: ServiceApi },
  method: 'PATCH' | 'PUT',
  path: string,
  body: object,
): Promise<ApiResult> {
  const send: HostApi = api;
  return send(method, path, body);
}
