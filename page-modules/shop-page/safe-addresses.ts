import { textOf } from '#shared/lib/texts';
import { isHttpUrl } from '#shared/lib/urls';

const UPLOAD = /^\/uploads\/[A-Za-z0-9_-]+\/[A-Za-z0-9_-]+\.(?:jpg|jpeg|png|webp|gif)$/i;
const PATH = /^(?!\/\/)(?![A-Za-z][A-Za-z0-9+.-]*:)[A-Za-z0-9_\-./?=&%#:]*$/;

function whenMatching(pattern: RegExp, value: unknown): string {
  const address = textOf(value).trim();
  return pattern.test(address) ? address : '';
}

/** The URL if it is an http(s) one, else "". */
export function safeHttpUrl(value: unknown): string {
  const address = textOf(value).trim();
  return isHttpUrl(address) ? address : '';
}

/** The URL if it is an http(s) one or an upload of the service, else "". */
export function safeImageUrl(value: unknown): string {
  return safeHttpUrl(value) || whenMatching(UPLOAD, value);
}

/** The path if it stays on the same site or in the client, else "". */
export function safePath(value: unknown): string {
  return whenMatching(PATH, value);
}
