import { isOneOf } from '#shared/lib/records';
import { SHORT_LINK_ORIGIN } from './origins';

/** The kinds of short links. "r" is followed by a tournament's join code. */
export const SHORT_LINK_PREFIXES = ['t', 'r', 'v', 'p', 'live', 'invite'] as const;

export const SHORT_LINK_CODE_PATTERN = /^[A-Za-z0-9]+$/;

export function shortLink(prefix: unknown, code: unknown, origin = SHORT_LINK_ORIGIN): string | null {
  const valid =
    isOneOf(SHORT_LINK_PREFIXES, prefix) && typeof code === 'string' && SHORT_LINK_CODE_PATTERN.test(code);
  return valid ? `${origin}/${prefix}/${code}` : null;
}
