import type { ApiResult, HostApi } from '#modules/kit/frame/host-api';

/** Answers that the pages of one shop share. Another shop begins with none. */
export class StoreHubCache {
  readonly #api: HostApi;
  readonly #kept = new Map<string, ApiResult>();
  readonly #running = new Map<string, Promise<ApiResult>>();

  constructor(api: HostApi) {
    this.#api = api;
  }

  /** The last answer, whatever it was and however old. */
  get(key: string): ApiResult | null {
    return this.#kept.get(key) ?? null;
  }

  /** Asks the service, unless somebody is asking already. */
  load(key: string, path: string): Promise<ApiResult> {
    const running = this.#running.get(key);
    if (running) return running;
    const request = this.#api('GET', path).then((answer) => {
      // What was asked before a change may not know of it.
      if (this.#running.get(key) === request) {
        this.#running.delete(key);
        this.#kept.set(key, answer);
      }
      return answer;
    });
    this.#running.set(key, request);
    return request;
  }

  /** Forgets all whose key begins so. */
  invalidate(prefix = ''): void {
    for (const answers of [this.#kept, this.#running]) {
      for (const key of answers.keys()) if (key.startsWith(prefix)) answers.delete(key);
    }
  }
}

/** The keys of answers that show what a shop publishes: counts and previews of its TVs. */
const SHOWN = ['summary', 'screens', 'announce-preview', 'posts-preview:', 'preview:', 'screenfeed:'];

/** Call it after each change of what a shop publishes. */
export function forgetShown({ cache }: { cache: StoreHubCache }): void {
  for (const key of SHOWN) cache.invalidate(key);
}
