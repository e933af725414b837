import { forgetUnanswered, learnRequestKeys, postUnderKey } from './lost-answers';
import { isServiceUrl } from './origin';

/** `fetch` for everything that is asked of the service, in nobody's name unless the caller says so. */
export async function plainFetch(url: string, options: RequestInit = {}): Promise<Response> {
  if (!isServiceUrl(url)) return fetch(url, options);
  if (options.method === 'DELETE') forgetUnanswered();
  const response = await (options.method === 'POST' ? postUnderKey(url, options) : fetch(url, options));
  learnRequestKeys(response);
  return response;
}
