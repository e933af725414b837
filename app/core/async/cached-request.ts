import { deviceNow } from '#shared/lib/now';

interface CachedAnswer<T> {
  promise: Promise<T>;
  /** In milliseconds since 1970. */
  expiresAt: number;
}

/** Cached answers by key. The most recently used one is the last. */
export type AnswerCache<T> = Map<string, CachedAnswer<T>>;

/**
 * Returns the cached or pending answer for the key if it hasn't expired, otherwise sends the request. Failures aren't
 * cached. With more than `mostKeys` answers, the least recently used one is removed.
 */
export function cachedRequest<T>(
  cache: AnswerCache<T>,
  key: string,
  lifetimeMs: number,
  request: () => Promise<T>,
  mostKeys = Infinity,
): Promise<T> {
  const now = deviceNow();
  const known = cache.get(key);
  cache.delete(key);
  if (known && known.expiresAt > now) {
    cache.set(key, known);
    return known.promise;
  }

  const promise = request().catch((error) => {
    // A newer request may have replaced this one.
    if (cache.get(key)?.promise === promise) cache.delete(key);
    throw error;
  });
  const [oldest] = cache.keys();
  if (oldest !== undefined && cache.size >= mostKeys) cache.delete(oldest);
  cache.set(key, { promise, expiresAt: now + lifetimeMs });
  return promise;
}

/** Lets one of several callers stop waiting for a shared promise without aborting the request. */
export function withAbort<T>(promise: Promise<T>, signal?: AbortSignal): Promise<T> {
  if (!signal) return promise;
  return new Promise((resolve, reject) => {
    const abort = () => reject(new DOMException('Aborted', 'AbortError'));
    signal.addEventListener('abort', abort);
    promise.then(resolve, reject).finally(() => signal.removeEventListener('abort', abort));
    if (signal.aborted) abort();
  });
}
