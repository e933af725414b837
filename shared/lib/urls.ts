/** Whether the text is an address of the web, which any browser may be sent to. */
export function isHttpUrl(text: unknown): text is string {
  return typeof text === 'string' && URL.canParse(text) && /^https?:$/.test(new URL(text).protocol);
}

// A second "/" would make it an address of another host, and browsers take a backslash for one.
// biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what is being refused.
const OWN_PATH = /^#?\/(?!\/)[^\\\u0000-\u001f]*$/;

/**
 * An address of the web, a path of the same site or, after a "#", one of the client, for links that come from data;
 * "" for all others.
 */
export function safeLink(value: unknown): string {
  const address = typeof value === 'string' ? value.trim() : '';
  return /^https?:\/\//i.test(address) || OWN_PATH.test(address) ? address : '';
}

/** Where a picture lies that data names: on the web, or among the service's own files. "" for what may be none. */
export function pictureAddress(serviceOrigin: string, value: unknown): string {
  const address = typeof value === 'string' ? value.trim() : '';
  if (/^https?:\/\//i.test(address)) return address;
  return /^\/(?:uploads|assets)\/(?!.*\.\.)/.test(address) ? serviceOrigin + address : '';
}

/**
 * An id as a part of a path, where it must not lead elsewhere: it may come from a link. What has no meaning there stays
 * as it is, for services that compare the path as text.
 */
export function pathPart(id: string): string {
  // Browsers take even their encoded forms for steps.
  if (id === '' || id === '.' || id === '..') throw new Error('An id that names nothing');
  return encodeURI(id).replace(/[/?#]/g, encodeURIComponent);
}
