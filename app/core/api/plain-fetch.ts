import { forgetUnanswered, learnRequestKeys, postUnderKey } from './lost-answers';
import { isServiceUrl } from './origin';

/** Sends a request without the player's token. All requests to the service go through this function. */
export async function plainFetch(url: string, options: RequestInit = {}): Promise<Response> {
  if (!isServiceUrl(url)) return fetch(url, options);
  if (options.method === 'DELETE') forgetUnanswered();
  const response = await (options.method === 'POST' ? postUnderKey(url, options) : fetch(url, options));
  learnRequestKeys(response);
  return response;
}
