import { createMiddleware } from 'hono/factory';
import { Refusal } from './refusal';

/**
 * Waits for the whole request body before any handler checks who is asking. Otherwise a request that is held open would
 * keep the rights that its sender had when it began.
 */
export const wholeBody = createMiddleware(async (c, next) => {
  if (c.req.method !== 'GET' && c.req.method !== 'HEAD') {
    // Hono caches the body, so handlers can still read it.
    await c.req.arrayBuffer().catch(() => {
      throw new Refusal(400, 'The request was cut off.');
    });
  }
  await next();
});
