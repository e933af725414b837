import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';
import type { ApiError } from '#shared/api/errors';
import { Refusal } from './refusal';
import { wholeBody } from './whole-body';

/** More than the largest picture or evidence file. */
const BODY_MAX_BYTES = 32 * 1024 * 1024;

function refuseBody(): never {
  throw new Refusal(413, 'This is too large.');
}

/** Allows requests from every origin: the client's own page has the origin "null" when it is opened from a file. */
export function createHttp(log: (text: string) => void): Hono {
  const http = new Hono();
  http.use(cors({ origin: '*', maxAge: 600, exposeHeaders: ['Date'] }));
  http.use(bodyLimit({ maxSize: BODY_MAX_BYTES, onError: refuseBody }));
  http.use(wholeBody);
  http.notFound((c) => c.json<ApiError>({ error: 'There is nothing here.' }, 404));
  http.onError((error, c) => {
    if (error instanceof Refusal) return c.json(error.body, error.status);
    log(`[service] ${c.req.method} ${c.req.path} failed: ${error.stack}`);
    return c.json<ApiError>({ error: 'Something went wrong on the service.' }, 500);
  });
  return http;
}
