import { ask } from './link';

const BROWSER_SCHEMES = /^(https?|file|data|blob):$/;

/** Lets the page fetch from the main process's own schemes, which the browser refuses for want of CORS. */
export function fetchOwnSchemes(): void {
  const fetchFromNetwork = window.fetch;
  window.fetch = async (input, init) => {
    const url = URL.parse(input instanceof Request ? input.url : input, document.baseURI);
    if (!url || BROWSER_SCHEMES.test(url.protocol)) return fetchFromNetwork.call(window, input, init);
    const { status, headers, body } = await ask('load', url.href);
    return new Response(body as BodyInit, { status, headers });
  };
}
