/** The result of parsing untrusted bytes: the content, or the code of the first error. */
export type ReadResult<Value, ErrorCode extends string = string> =
  { ok: true; value: Value } | { ok: false; error: ErrorCode };

export function fault<ErrorCode extends string>(error: ErrorCode): { ok: false; error: ErrorCode } {
  return { ok: false, error };
}
