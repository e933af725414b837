import { type ServiceApi, serviceApi } from '#modules/kit/frame/edits';
import {
  attempt,
  type HostApi,
  type HostRequest,
  type HostUpload,
  hostRequest,
} from '#modules/kit/frame/host-api';
import { toast } from '#modules/kit/pieces/toast';
import { recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { isHttpUrl, pictureAddress, safeLink } from '#shared/lib/urls';
import type { buildHubLinks } from '#shared/links/host-links';

/** Where the hub stands, beside its tab and view. */
export interface PlaceParams {
  id?: string | null;
  shopId?: string | null;
}

type HubLinks = ReturnType<typeof buildHubLinks>;

const RETURNS_TO = ['m', 'desktop', 'app'] as const;

/** What a host may give the hub and its sections. */
export interface HubMountOptions {
  /** Paths begin below the service's `/api`. */
  api?: HostApi;
  upload?: HostUpload;
  /** Answers the bytes of a file. */
  apiBinary?: HostRequest<[path: string]>;
  surface?: string;
  /** Of the service, for the pictures that its data names. */
  assetOrigin?: string;
  links?: Partial<HubLinks>;
  me?: { id?: string | null; playerId?: string | null; displayName?: string | null };
  initial?: PlaceParams & { tab?: string | null; view?: string | null; connect?: string };
  /** Told of each move, for the host's address. It must not mount the hub again for it. */
  navigate?(tab: string, view: string | null, params: PlaceParams): void;
  /** Opens the address in the player's browser, or answers false. Without it the page itself goes there. */
  openExternal?(url: string): unknown;
  /** Says what came of something whose section goes with it. Without it a toast does. */
  announce?(text: string): void;
  billingReturnTo?: string;
}

/** The same made safe to use: whatever a host leaves out or gets wrong has a value here. */
export interface HubHost {
  api: ServiceApi;
  upload: HostUpload;
  /** Some hosts can't send files. */
  canUpload: boolean;
  /** Nor fetch them. */
  canDownload: boolean;
  apiBinary: HostRequest<[path: string]>;
  surface: string;
  /** An address of the host's, or "" when it has none that is safe to follow. */
  link<Name extends keyof HubLinks>(name: Name, ...args: Parameters<HubLinks[Name]>): string;
  /** Where a picture lies that data names, or "". */
  picture(value: unknown): string;
  /** The address of a page of the service itself. */
  servicePage(path: string): string;
  /** The account of whoever looks at the hub, or "". */
  playerId: string;
  displayName: string;
  navigate(tab: string, view: string | null, params: PlaceParams): void;
  openExternal(url: string): boolean;
  announce(text: string): void;
  billingReturnTo: (typeof RETURNS_TO)[number];
  /** How the payment provider sent the player back here, or "". It is told once. */
  takeConnect(): string;
}

/** By which hosts and their style sheets know those surfaces that have room for all of it. */
export function richClass({ surface }: Pick<HubHost, 'surface'>): string {
  return ['desktop', 'app'].includes(surface) ? ' qlmr-social--rich' : '';
}

/** The service's origin may become known only later, from another hub of the page. */
export function hubHost(
  options: HubMountOptions,
  assetOrigin = () => hubOrigin(options.assetOrigin),
): HubHost {
  const { api, upload, apiBinary, surface, links, navigate, openExternal, announce, billingReturnTo } =
    options;
  const me = recordOf(options.me);
  const { connect: told } = recordOf(options.initial);
  let connect = told === 'return' || told === 'refresh' ? told : connectReturnMarker();
  return {
    api: serviceApi(api),
    upload: hostRequest(upload),
    canUpload: typeof upload === 'function',
    canDownload: typeof apiBinary === 'function',
    apiBinary: hostRequest(apiBinary),
    surface: textOf(surface) || 'web',
    link: (name, ...args) => resolveHubLink(links, name, ...args),
    picture: (value) => pictureAddress(assetOrigin(), value),
    servicePage: (path) => hubPageOrigin(assetOrigin()) + path,
    playerId: textOf(me.id) || textOf(me.playerId),
    displayName: textOf(me.displayName),
    navigate: (...place) => attempt(navigate, ...place),
    openExternal(url) {
      if (openExternal) return attempt(() => openExternal(url) !== false) ?? false;
      location.assign(url);
      return true;
    },
    announce: (text) => (announce ? attempt(announce, text) : toast({ tone: 'neutral', text })),
    billingReturnTo: RETURNS_TO.find((name) => name === billingReturnTo) ?? 'app',
    takeConnect() {
      const told = connect;
      connect = '';
      return told;
    },
  };
}

function resolveHubLink<Name extends keyof HubLinks>(
  links: HubMountOptions['links'],
  name: Name,
  ...args: Parameters<HubLinks[Name]>
): string {
  const link: unknown = recordOf(links)[name];
  return safeLink(typeof link === 'function' ? attempt(() => link(...args)) : link);
}

/** A page that the service itself hosts knows where that is. */
function hubPageOrigin(assetOrigin: string): string {
  return assetOrigin || hubOrigin(globalThis.location?.origin);
}

/** An address that names a path too is no origin. */
export function hubOrigin(value: unknown): string {
  const address = textOf(value).trim().replace(/\/+$/, '');
  return isHttpUrl(address) && /^https?:\/\/[^/?#\s]+$/i.test(address) ? address : '';
}

/** How the payment provider sent the player back, as it has added to the address of the page; "" otherwise. */
export function connectReturnMarker(): string {
  const { search = '', hash = '' } = globalThis.location ?? {};
  const [, found = ''] = /[?&#]connect=(return|refresh)(?=[&#]|$)/.exec(search + hash) ?? [];
  return found;
}
