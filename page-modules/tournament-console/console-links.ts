import { library } from '#modules/kit/frame/libraries';
import { shopPath } from '#modules/kit/frame/shop-path';
import { isHttpUrl, pictureAddress } from '#shared/lib/urls';
import type { ConsoleHost } from './console-host';

type Origin = Pick<ConsoleHost, 'isDesktop' | 'serverOrigin'>;

/** For requests about a tournament. */
export function tournamentPath(id: string): string {
  return `/tournament/tournaments/${encodeURIComponent(id)}`;
}

/** For requests to a shop about a tournament that is held there. */
export function shopTournamentPath(shopId: string, tournamentId: string): string {
  return shopPath(shopId, 'tournaments', tournamentId);
}

/** The address of a path of the service. On the desktop the page itself lies in a file. */
export function consoleAbsoluteUrl({ isDesktop, serverOrigin }: Origin, path: string): string {
  const bases = [isDesktop ? serverOrigin.replace(/\/$/, '') : '', globalThis.location?.origin];
  return (bases.find(isHttpUrl) ?? '') + path;
}

/** The address of a picture that data names, or "" for what may be none. */
export function consoleMediaUrl(host: Origin, value: unknown): string {
  return pictureAddress(host.isDesktop ? consoleAbsoluteUrl(host, '') : '', value);
}

/** Leads to signing up ("r") or to the View Screen ("v"). */
export function consoleShortLink(host: Origin, kind: 'r' | 'v', code: string): string {
  return (
    library('shortLink').shortLink?.(kind, code) ||
    consoleAbsoluteUrl(host, `/${kind}/${encodeURIComponent(code)}`)
  );
}

/** What TVs and visitors see of a tournament. */
export function consoleViewScreenUrl(host: Origin, tournamentId: string): string {
  return consoleAbsoluteUrl(host, `/m/view.html?t=${encodeURIComponent(tournamentId)}`);
}
