import { textOf } from '#shared/lib/texts';
import { isHttpUrl } from '#shared/lib/urls';

const UPLOAD = /^\/uploads\/[A-Za-z0-9_-]+\/[A-Za-z0-9_-]+\.(?:jpg|jpeg|png|webp|gif)$/i;
const PATH = /^(?!\/\/)(?![A-Za-z][A-Za-z0-9+.-]*:)[A-Za-z0-9_\-./?=&%#:]*$/;

function whenMatching(pattern: RegExp, value: unknown): string {
  const address = textOf(value).trim();
  return pattern.test(address) ? address : '';
}

/** The address when it is one of the web, else "". */
export function safeHttpUrl(value: unknown): string {
  const address = textOf(value).trim();
  return isHttpUrl(address) ? address : '';
}

/** A picture on the web, or one that the service keeps. */
export function safeImageUrl(value: unknown): string {
  return safeHttpUrl(value) || whenMatching(UPLOAD, value);
}

/** An address within the same site or client. */
export function safePath(value: unknown): string {
  return whenMatching(PATH, value);
}
