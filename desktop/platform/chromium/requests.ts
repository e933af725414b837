import { isAbsolute, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { PlatformOptions, SchemeAnswer } from '../platform';
import type { Page } from './page';
import type { Events } from './protocol';

type Request = Events['Fetch.requestPaused'];

/** A message of 100 MB would end the browser, and its text takes a third more than the bytes. The page's fetch has no limit. */
const MOST_BYTES = 72 * 1024 ** 2;

type Schemes = PlatformOptions['schemes'];

/** Loads an address of one of our own schemes; null when it is of another. */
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
    // Not an address of a file on this machine.
    return true;
  }
}

/**
 * Decides on what the page and its frames load: keeps the page itself from leaving for foreign addresses, shows and
 * reads local files from the page's folder only, and answers our own schemes.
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
      // The page stays as it is when the request counts as given up.
      return session.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
    }
    if (isFileOutside(pageDir, url)) {
      return session.send('Fetch.failRequest', { requestId, errorReason: 'AccessDenied' });
    }
    const own = loadOwn(schemes, url);
    if (!own) return session.send('Fetch.continueRequest', { requestId });
    const { status, headers, body } = await own;
    if (body.length > MOST_BYTES) throw new Error(`${url} is too large to be drawn`);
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
    // Each request that is caught costs time: those of frames and of the page to the network go their way.
    patterns: [
      { urlPattern: '*', resourceType: 'Document' },
      { urlPattern: 'file:*' },
      ...Object.keys(schemes).map((scheme) => ({ urlPattern: `${scheme}:*` })),
    ],
  });
}
