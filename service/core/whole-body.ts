import { createMiddleware } from 'hono/factory';
import { Refusal } from './refusal';

/**
 * Waits for all that a request sends before anybody looks at who asks. Otherwise a request that is held open would keep
 * the rights that its sender had when it began.
 */
export const wholeBody = createMiddleware(async (c, next) => {
  if (c.req.method !== 'GET' && c.req.method !== 'HEAD') {
    // Kept by the request, where whoever reads the body finds it.
    await c.req.arrayBuffer().catch(() => {
      throw new Refusal(400, 'The request was cut off.');
    });
  }
  await next();
});
