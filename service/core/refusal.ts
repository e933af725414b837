import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { ApiError, ApiErrorCode } from '#shared/api/errors';

/** Thrown to refuse a request. The message is shown to the player. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;
  readonly body: ApiError & { fields?: Readonly<Record<string, string>> };

  /** @param fields Field name → the error of that form field. */
  constructor(
    status: ContentfulStatusCode,
    error: string,
    code?: ApiErrorCode,
    fields?: Readonly<Record<string, string>>,
  ) {
    super(error);
    this.status = status;
    this.body = { error, ...(code && { code }), ...(fields && { fields }) };
  }
}

/** Refuses the request with this message, if a check returned one. */
export function refuseIf(message: string | null | undefined): void {
  if (message) throw new Refusal(400, message);
}

/** Runs the task and returns its refusal instead of throwing it. */
export function refusalOf(task: () => void): Refusal | null {
  try {
    task();
    return null;
  } catch (error) {
    if (error instanceof Refusal) return error;
    throw error;
  }
}
