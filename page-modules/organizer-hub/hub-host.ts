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

/** The part of a place that isn't its tab or view. */
export interface PlaceParams {
  id?: string | null;
  shopId?: string | null;
}

type HubLinks = ReturnType<typeof buildHubLinks>;

const RETURNS_TO = ['m', 'desktop', 'app'] as const;

/** The options that hosts pass to the hub and its sections. */
export interface HubMountOptions {
  /** Paths are relative to the service's `/api`. */
  api?: HostApi;
  upload?: HostUpload;
  /** Downloads a file as bytes. */
  apiBinary?: HostRequest<[path: string]>;
  surface?: string;
  /** Origin of the service, to resolve picture URLs. */
  assetOrigin?: string;
  links?: Partial<HubLinks>;
  me?: { id?: string | null; playerId?: string | null; displayName?: string | null };
  initial?: PlaceParams & { tab?: string | null; view?: string | null; connect?: string };
  /** Called after each navigation, to update the host's URL. It must not mount the hub again. */
  navigate?(tab: string, view: string | null, params: PlaceParams): void;
  /** Opens a URL in the browser and returns false if it can't. By default the page itself navigates there. */
  openExternal?(url: string): unknown;
  /** Shows the result of an action that has closed its own section. By default a toast does. */
  announce?(text: string): void;
  billingReturnTo?: string;
}

/** The same options, validated and with defaults. */
export interface HubHost {
  api: ServiceApi;
  upload: HostUpload;
  /** False if the host can't upload files. */
  canUpload: boolean;
  /** False if the host can't download files. */
  canDownload: boolean;
  apiBinary: HostRequest<[path: string]>;
  surface: string;
  /** A link of the host, or "" if it has none or an unsafe one. */
  link<Name extends keyof HubLinks>(name: Name, ...args: Parameters<HubLinks[Name]>): string;
  /** Resolves a picture URL from the service's data; "" if it is invalid. */
  picture(value: unknown): string;
  /** The URL of a page that the service itself provides. */
  servicePage(path: string): string;
  /** The viewer's account id, or "". */
  playerId: string;
  displayName: string;
  navigate(tab: string, view: string | null, params: PlaceParams): void;
  openExternal(url: string): boolean;
  announce(text: string): void;
  billingReturnTo: (typeof RETURNS_TO)[number];
  /**
   * How the payment provider has sent the user back to this page: "return", "refresh" or "". Only the first call
   * returns it.
   */
  takeConnect(): string;
}

/** Class name for hosts with room for the full layout. Their style sheets rely on it. */
export function richClass({ surface }: Pick<HubHost, 'surface'>): string {
  return ['desktop', 'app'].includes(surface) ? ' qlmr-social--rich' : '';
}

/** `assetOrigin` is a function, because another hub of the page may provide the origin later. */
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

/** Without an `assetOrigin`, the page itself comes from the service. */
function hubPageOrigin(assetOrigin: string): string {
  return assetOrigin || hubOrigin(globalThis.location?.origin);
}

/** The value without trailing slashes if it is an http(s) origin, else "". */
export function hubOrigin(value: unknown): string {
  const address = textOf(value).trim().replace(/\/+$/, '');
  return isHttpUrl(address) && /^https?:\/\/[^/?#\s]+$/i.test(address) ? address : '';
}

/** The marker that the payment provider's redirect has added to the page's URL, or "". */
export function connectReturnMarker(): string {
  const { search = '', hash = '' } = globalThis.location ?? {};
  const [, found = ''] = /[?&#]connect=(return|refresh)(?=[&#]|$)/.exec(search + hash) ?? [];
  return found;
}
