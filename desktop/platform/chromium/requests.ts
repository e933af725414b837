import { isAbsolute, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { PlatformOptions, SchemeAnswer } from '../platform';
import type { Page } from './page';
import type { Events } from './protocol';

type Request = Events['Fetch.requestPaused'];

/**
 * The browser crashes on protocol messages of 100 MB, and base64 adds a third to the size. Calls of `fetch` in the page
 * have no such limit.
 */
const MOST_BYTES = 72 * 1024 ** 2;

type Schemes = PlatformOptions['schemes'];

/** Loads a URL with one of our own schemes. Returns null for all other URLs. */
export function loadOwn(schemes: Schemes, address: string): Promise<SchemeAnswer> | null {
  const url = new URL(address);
  return schemes[url.protocol.slice(0, -1)]?.(url) ?? null;
}

function isFileOutside(dir: string, url: string): boolean {
  if (!url.startsWith('file:')) return false;
  try {
    const path = relative(dir, fileURLToPath(url));
    return path.startsWith('..') || isAbsolute(path);
  } catch {
    // The URL doesn't name a file on this computer.
    return true;
  }
}

/**
 * Intercepts requests of the page and its frames: refuses navigation to foreign addresses and access to local files
 * outside the page's folder, and answers requests with our own schemes.
 */
export async function guardRequests(page: Page, options: PlatformOptions): Promise<void> {
  const { session } = page;
  const { policy, schemes, pageDir } = options;

  function isLeaving({ frameId, resourceType, request }: Request): boolean {
    return resourceType === 'Document' && frameId === page.id && !policy.mayNavigate(request.url);
  }

  async function answer(request: Request): Promise<void> {
    const { requestId } = request;
    const { url } = request.request;
    if (isLeaving(request)) {
      // With "Aborted" the current page stays, instead of an error page.
      return session.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
    }
    if (isFileOutside(pageDir, url)) {
      return session.send('Fetch.failRequest', { requestId, errorReason: 'AccessDenied' });
    }
    const own = loadOwn(schemes, url);
    if (!own) return session.send('Fetch.continueRequest', { requestId });
    const { status, headers, body } = await own;
    if (body.length > MOST_BYTES) throw new Error(`${url} exceeds the maximum size of ${MOST_BYTES} bytes`);
    return session.send('Fetch.fulfillRequest', {
      requestId,
      responseCode: status,
      responseHeaders: Object.entries(headers).map(([name, value]) => ({ name, value })),
      body: Buffer.from(body).toString('base64'),
    });
  }

  session.on('Fetch.requestPaused', (request) => {
    answer(request).catch(() =>
      session.post('Fetch.failRequest', { requestId: request.requestId, errorReason: 'Failed' }),
    );
  });
  await session.send('Fetch.enable', {
    // Intercepting costs time, so it is limited to documents, local files and our own schemes.
    patterns: [
      { urlPattern: '*', resourceType: 'Document' },
      { urlPattern: 'file:*' },
      ...Object.keys(schemes).map((scheme) => ({ urlPattern: `${scheme}:*` })),
    ],
  });
}
