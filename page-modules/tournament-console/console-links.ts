import { library } from '#modules/kit/frame/libraries';
import { shopPath } from '#modules/kit/frame/shop-path';
import { isHttpUrl, pictureAddress } from '#shared/lib/urls';
import type { ConsoleHost } from './console-host';

type Origin = Pick<ConsoleHost, 'isDesktop' | 'serverOrigin'>;

/** API path of a tournament. */
export function tournamentPath(id: string): string {
  return `/tournament/tournaments/${encodeURIComponent(id)}`;
}

/** API path of a tournament below the shop that hosts it. */
export function shopTournamentPath(shopId: string, tournamentId: string): string {
  return shopPath(shopId, 'tournaments', tournamentId);
}

/** The absolute URL of a path on the service. The desktop client is loaded from a file, so it needs `serverOrigin`. */
export function consoleAbsoluteUrl({ isDesktop, serverOrigin }: Origin, path: string): string {
  const bases = [isDesktop ? serverOrigin.replace(/\/$/, '') : '', globalThis.location?.origin];
  return (bases.find(isHttpUrl) ?? '') + path;
}

/** The URL of an uploaded picture, or "" if the value isn't a valid one. */
export function consoleMediaUrl(host: Origin, value: unknown): string {
  return pictureAddress(host.isDesktop ? consoleAbsoluteUrl(host, '') : '', value);
}

/** Short link to the sign-up page ('r') or the View Screen ('v'). */
export function consoleShortLink(host: Origin, kind: 'r' | 'v', code: string): string {
  return (
    library('shortLink').shortLink?.(kind, code) ||
    consoleAbsoluteUrl(host, `/${kind}/${encodeURIComponent(code)}`)
  );
}

/** The page that TVs and visitors open to follow a tournament. */
export function consoleViewScreenUrl(host: Origin, tournamentId: string): string {
  return consoleAbsoluteUrl(host, `/m/view.html?t=${encodeURIComponent(tournamentId)}`);
}
