import { isHttpUrl } from '#shared/lib/urls';

/**
 * The normalized URL if it is an absolute http or https URL, otherwise null. Use it for links and pictures from the
 * service.
 */
export function safeHttpUrl(value: string | null | undefined): string | null {
  return isHttpUrl(value) ? new URL(value).href : null;
}

// "//host" and "/\host" are URLs of another host.
// biome-ignore lint/suspicious/noControlCharactersInRegex: paths with control characters are refused here.
const INTERNAL_PATH = /^\/(?!\/)[^\\\s\u0000-\u001f\u007f]*$/;

/** The path if it can only lead to a route of the client, otherwise null. */
export function safeInternalPath(value: string | null | undefined): string | null {
  return value && INTERNAL_PATH.test(value) ? value : null;
}
