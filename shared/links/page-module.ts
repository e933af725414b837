/*
 * Binds the short-link builder to one origin, so callers pass only a prefix and a code.
 */
import { SHORT_LINK_ORIGIN } from './origins';
import { SHORT_LINK_CODE_PATTERN, SHORT_LINK_PREFIXES, shortLink } from './short-link';

/** Installed as `QLMR.shortLink`. */
export const shortLinkModule = (origin = SHORT_LINK_ORIGIN) => ({
  SHORT_LINK_ORIGIN: origin,
  SHORT_LINK_PREFIXES,
  SHORT_LINK_CODE_PATTERN,
  shortLink: (prefix: unknown, code: unknown) => shortLink(prefix, code, origin),
});
