import { type ServiceApi, serviceApi } from '#modules/kit/frame/edits';
import { attempt, type HostApi, type HostUpload, hostRequest } from '#modules/kit/frame/host-api';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { safeLink } from '#shared/lib/urls';
import type { FoundShop } from './host-shop';

export type ConsoleView = 'list' | 'create' | 'console';

/** The options that a host passes to `tournamentConsole.mount`. */
export interface ConsoleMountOptions {
  /** Paths are relative to `/api` of the service. */
  api?: HostApi;
  upload?: HostUpload;
  /**
   * Called when the console changes its view, so that the host can update its URL. The host must not remount the
   * console in response.
   */
  navigate?(view: ConsoleView, tournamentId?: string): void;
  initial?: {
    view?: ConsoleView;
    tournamentId?: string;
    /** The section of the list to scroll to. */
    section?: string;
    /** If given, tournaments can be created only for this shop. */
    shopId?: string;
    shopName?: string;
  };
  links?: ConsoleLinks;
  surface?: string;
  serverOrigin?: string;
  eventLink?(eventId: string, shopId: string): string;
  me?: { playerId?: string | null; displayName?: string | null };
  builderLayout?: 'page' | 'steps';
  afterCreateTab?: 'run' | 'share';
  onOwnerKey?(tournamentId: string, ownerKey: string): void;
}

export interface ConsoleLinks {
  playerDashboard?(joinCode: string): string;
  storeHubTournaments?(shopId: string): string;
  storeHubBilling?(shopId: string): string;
}

/** `ConsoleMountOptions` after validation, with defaults for everything missing or invalid. */
export interface ConsoleHost {
  api: ServiceApi;
  /** Null if the host doesn't support uploads. */
  upload: HostUpload | null;
  navigate(view: ConsoleView, tournamentId?: string): void;
  /** A URL provided by the host, or "" if there is none or it isn't safe to follow. */
  link(name: keyof ConsoleLinks, argument: string): string;
  eventLink(eventId: string, shopId: string): string;
  /** Player id of the viewer, or "". */
  mePlayerId: string;
  isDesktop: boolean;
  serverOrigin: string;
  /** The only shop for which tournaments can be created; null for no restriction. */
  shop: FoundShop | null;
  createsInSteps: boolean;
  tabAfterCreate: 'run' | 'share';
  keepOwnerKey(tournamentId: string, ownerKey: string): void;
}

export function consoleHost(options: ConsoleMountOptions): ConsoleHost {
  const { api, upload, navigate, links, surface, serverOrigin, eventLink, me, onOwnerKey } = options;
  const { shopId, shopName } = recordOf(options.initial);
  return {
    api: serviceApi(api),
    upload: typeof upload === 'function' ? hostRequest(upload) : null,
    navigate: (...view) => attempt(navigate, ...view),
    link: (name, argument) => safeLink(attempt(recordOf(links)[name], argument)),
    eventLink: (...event) => safeLink(attempt(eventLink, ...event)),
    mePlayerId: textOf(recordOf(me).playerId),
    isDesktop: surface === 'desktop',
    serverOrigin: textOf(serverOrigin),
    shop: textOf(shopId) && textOf(shopName) ? { id: textOf(shopId), name: textOf(shopName) } : null,
    createsInSteps: options.builderLayout === 'steps',
    tabAfterCreate: options.afterCreateTab === 'share' ? 'share' : 'run',
    keepOwnerKey: (...key) => attempt(onOwnerKey, ...key),
  };
}
