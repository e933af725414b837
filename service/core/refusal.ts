import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { ApiError, ApiErrorCode } from '#shared/api/errors';

/** Thrown wherever a request must not go on; the message is for the player to read. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;
  readonly body: ApiError & { fields?: Readonly<Record<string, string>> };

  /** @param fields What is wrong with single fields of a form, by their names. */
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

/** Refuses with the message of a check that found something wrong. */
export function refuseIf(message: string | null | undefined): void {
  if (message) throw new Refusal(400, message);
}

/** Why the task was refused, if it was, for what tells of it in a way of its own. */
export function refusalOf(task: () => void): Refusal | null {
  try {
    task();
    return null;
  } catch (error) {
    if (error instanceof Refusal) return error;
    throw error;
  }
}
