import { createMiddleware } from 'hono/factory';
import { KNOWS_REQUEST_KEYS_HEADER, REQUEST_KEY_HEADER } from '#shared/api/request-key';

/** Nobody asks again after so many others. */
const KEPT_MAX = 1000;

/**
 * Whoever lost the answer to what they posted asks again by the same key, and is answered what was made the first time.
 * That is whatever answers "201 Created"; all else is done anew.
 */
export function makeOnce() {
  /** What came of each; null when it made nothing. */
  const outcomes = new Map<string, Promise<Response | null>>();

  return createMiddleware(async (c, next) => {
    c.res.headers.set(KNOWS_REQUEST_KEYS_HEADER, 'true');
    const key = c.req.header(REQUEST_KEY_HEADER);
    if (!key || c.req.method !== 'POST') return next();
    // Nobody gets by a key what somebody else has made by it.
    const id = JSON.stringify([c.req.header('Authorization'), c.req.path, key]);
    // Of several that wait for one which made nothing, the first has begun by the time that the next one looks.
    for (let outcome = outcomes.get(id); outcome; outcome = outcomes.get(id)) {
      const made = await outcome;
      if (made) return made.clone();
    }

    const outcome = next().then(() => {
      if (c.res.status === 201) return c.res.clone();
      outcomes.delete(id);
      return null;
    });
    outcomes.set(id, outcome);
    const [oldest = id] = outcomes.keys();
    if (outcomes.size > KEPT_MAX) outcomes.delete(oldest);
    await outcome;
  });
}
