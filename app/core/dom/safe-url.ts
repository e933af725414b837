import { isHttpUrl } from '#shared/lib/urls';

/** An absolute http or https address in its normal form, or null: then there is no link and no picture. */
export function safeHttpUrl(value: string | null | undefined): string | null {
  return isHttpUrl(value) ? new URL(value).href : null;
}

// A second "/" would make it an address of another host, and browsers take a backslash for one.
// biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what is being refused.
const INTERNAL_PATH = /^\/(?!\/)[^\\\s\u0000-\u001f\u007f]*$/;

/** A path of the client's own routes, or null. */
export function safeInternalPath(value: string | null | undefined): string | null {
  return value && INTERNAL_PATH.test(value) ? value : null;
}
