import { DEFAULT_SERVER_ORIGIN } from '#shared/links/origins';

/** The build writes the service's address into the page document, beside the rules that allow it. */
const setting = document.querySelector<HTMLMetaElement>('meta[name="server-origin"]')?.content;

export const SERVER_ORIGIN = setting || DEFAULT_SERVER_ORIGIN;

/** Whether it is the one for development, which stands in for other sites, too. */
export const isLocalService = SERVER_ORIGIN.startsWith('http://127.0.0.1:');

/** The token and what else is for the service alone go nowhere else. */
export function isServiceUrl(url: string): boolean {
  return url.startsWith(`${SERVER_ORIGIN}/`);
}
