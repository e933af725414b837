import { ask } from './link';

const BROWSER_SCHEMES = /^(https?|file|data|blob):$/;

/**
 * Lets `fetch` load URLs with the main process's own schemes. The browser refuses them, because they don't support
 * CORS.
 */
export function fetchOwnSchemes(): void {
  const fetchFromNetwork = window.fetch;
  window.fetch = async (input, init) => {
    const url = URL.parse(input instanceof Request ? input.url : input, document.baseURI);
    if (!url || BROWSER_SCHEMES.test(url.protocol)) return fetchFromNetwork.call(window, input, init);
    const { status, headers, body } = await ask('load', url.href);
    return new Response(body as BodyInit, { status, headers });
  };
}
