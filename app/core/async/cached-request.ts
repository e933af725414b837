import { deviceNow } from '#shared/lib/now';

interface CachedAnswer<T> {
  promise: Promise<T>;
  /** In milliseconds since 1970. */
  expiresAt: number;
}

/** Answers by their keys, the one that was asked for last at the end. */
export type AnswerCache<T> = Map<string, CachedAnswer<T>>;

/**
 * Asks only when no answer is there or under way that is young enough. Failures aren't kept. When there are too many
 * answers, the one goes that nobody has asked for the longest.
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
    // By then a newer request may have taken its place.
    if (cache.get(key)?.promise === promise) cache.delete(key);
    throw error;
  });
  const [oldest] = cache.keys();
  if (oldest !== undefined && cache.size >= mostKeys) cache.delete(oldest);
  cache.set(key, { promise, expiresAt: now + lifetimeMs });
  return promise;
}

/** For one of several who wait for the same answer: ends their waiting, and not the request. */
export function withAbort<T>(promise: Promise<T>, signal?: AbortSignal): Promise<T> {
  if (!signal) return promise;
  return new Promise((resolve, reject) => {
    const abort = () => reject(new DOMException('Aborted', 'AbortError'));
    signal.addEventListener('abort', abort);
    promise.then(resolve, reject).finally(() => signal.removeEventListener('abort', abort));
    if (signal.aborted) abort();
  });
}
