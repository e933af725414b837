import { DEFAULT_SERVER_ORIGIN } from '#shared/links/origins';

/** Settings stand in the page document, beside the rules that allow what they name. */
const setting = (name: string) =>
  document.querySelector<HTMLMetaElement>(`meta[name="${name}"]`)?.content || undefined;

export const SERVER_ORIGIN = setting('server-origin') ?? DEFAULT_SERVER_ORIGIN;

/** What stands in for other sites, those of cards, rules and short links: the local service does. */
export const STAND_IN_ORIGIN = setting('stand-in-origin');

/** The token and what else is for the service alone go nowhere else. */
export function isServiceUrl(url: string): boolean {
  return url.startsWith(`${SERVER_ORIGIN}/`);
}
