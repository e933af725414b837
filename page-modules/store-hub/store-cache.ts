import type { ApiResult, HostApi } from '#modules/kit/frame/host-api';

/** Answers that the pages of one shop share. Each shop has its own cache. */
export class StoreHubCache {
  readonly #api: HostApi;
  readonly #kept = new Map<string, ApiResult>();
  readonly #running = new Map<string, Promise<ApiResult>>();

  constructor(api: HostApi) {
    this.#api = api;
  }

  /** The last answer, which may be a failure or outdated. */
  get(key: string): ApiResult | null {
    return this.#kept.get(key) ?? null;
  }

  /** Always requests the data again, but shares a running request. */
  load(key: string, path: string): Promise<ApiResult> {
    const running = this.#running.get(key);
    if (running) return running;
    const request = this.#api('GET', path).then((answer) => {
      // If the key has been invalidated meanwhile, the answer is outdated: don't store it.
      if (this.#running.get(key) === request) {
        this.#running.delete(key);
        this.#kept.set(key, answer);
      }
      return answer;
    });
    this.#running.set(key, request);
    return request;
  }

  /** Removes all answers whose key starts with `prefix`. */
  invalidate(prefix = ''): void {
    for (const answers of [this.#kept, this.#running]) {
      for (const key of answers.keys()) if (key.startsWith(prefix)) answers.delete(key);
    }
  }
}

/** Keys of answers with content that the shop publishes, such as previews of its TVs. */
const SHOWN = ['summary', 'screens', 'announce-preview', 'posts-preview:', 'preview:', 'screenfeed:'];

/** Call it after each change of content that the shop publishes. */
export function forgetShown({ cache }: { cache: StoreHubCache }): void {
  for (const key of SHOWN) cache.invalidate(key);
}
