import { DEFAULT_SERVER_ORIGIN } from '#shared/links/origins';

/** Settings are meta tags of the page document, because its content security policy has to allow the same origins. */
const setting = (name: string) =>
  document.querySelector<HTMLMetaElement>(`meta[name="${name}"]`)?.content || undefined;

export const SERVER_ORIGIN = setting('server-origin') ?? DEFAULT_SERVER_ORIGIN;

/** The server that replaces other sites (cards, rules, short links) in development and tests: the local service. */
export const STAND_IN_ORIGIN = setting('stand-in-origin');

/** The token and other headers for the service must not be sent to any other URL. */
export function isServiceUrl(url: string): boolean {
  return url.startsWith(`${SERVER_ORIGIN}/`);
}
