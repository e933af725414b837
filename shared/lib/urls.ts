/** Whether the text is an http or https address. */
export function isHttpUrl(text: unknown): text is string {
  return typeof text === 'string' && URL.canParse(text) && /^https?:$/.test(new URL(text).protocol);
}

// A second "/" would make it an address of another host, and browsers take a backslash for one.
// biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what is being refused.
const OWN_PATH = /^#?\/(?!\/)[^\\\u0000-\u001f]*$/;

/**
 * An http(s) address, a path on the same site or a client route after "#", for links that come from data; "" for
 * anything else.
 */
export function safeLink(value: unknown): string {
  const address = typeof value === 'string' ? value.trim() : '';
  return /^https?:\/\//i.test(address) || OWN_PATH.test(address) ? address : '';
}

/** The full address of a picture named in data: on the web or on the service. "" if it can't be one. */
export function pictureAddress(serviceOrigin: string, value: unknown): string {
  const address = typeof value === 'string' ? value.trim() : '';
  if (/^https?:\/\//i.test(address)) return address;
  return /^\/(?:uploads|assets)\/(?!.*\.\.)/.test(address) ? serviceOrigin + address : '';
}

/**
 * Escapes an id for use as one segment of a path. Characters that have no meaning in a path stay as they are, for
 * services that compare the path as text.
 */
export function pathPart(id: string): string {
  // Browsers resolve "." and ".." as path steps even when they are percent-encoded.
  if (id === '' || id === '.' || id === '..')
    throw new Error('An id in a path must not be empty, "." or ".."');
  return encodeURI(id).replace(/[/?#]/g, encodeURIComponent);
}
