import { type ServiceApi, serviceApi } from '#modules/kit/frame/edits';
import { attempt, type HostApi, type HostUpload, hostRequest } from '#modules/kit/frame/host-api';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { safeLink } from '#shared/lib/urls';
import type { FoundShop } from './host-shop';

export type ConsoleView = 'list' | 'create' | 'console';

/** What a host may give the tournament console. */
export interface ConsoleMountOptions {
  /** Paths begin below the service's `/api`. */
  api?: HostApi;
  upload?: HostUpload;
  /** Told of each change of view, for the host's address. It must not mount the console again for it. */
  navigate?(view: ConsoleView, tournamentId?: string): void;
  initial?: {
    view?: ConsoleView;
    tournamentId?: string;
    /** Brings a section of the list into view. */
    section?: string;
    /** Where tournaments are created for this shop alone. */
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

/** The same made safe to use: whatever a host leaves out or gets wrong has a value here. */
export interface ConsoleHost {
  api: ServiceApi;
  /** Null where the host takes no files. */
  upload: HostUpload | null;
  navigate(view: ConsoleView, tournamentId?: string): void;
  /** An address of the host's, or "" when it has none that is safe to follow. */
  link(name: keyof ConsoleLinks, argument: string): string;
  eventLink(eventId: string, shopId: string): string;
  /** The account of whoever looks at the console, or "". */
  mePlayerId: string;
  isDesktop: boolean;
  serverOrigin: string;
  /** The only shop that tournaments can be created for. */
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
