import { attempt, type HostApi, type HostUpload } from '#modules/kit/frame/host-api';
import { type HubHost, hubHost } from '#modules/organizer-hub/hub-host';
import { isOneOf, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

const SURFACES = ['app', 'mobile', 'desktop'] as const;

/**
 * Where the host is asked to lead: to a tab of the console, which is open already, to the page of the house, or to the
 * list of all houses.
 */
type Destination = 'manage' | 'house' | 'browse';

/** What a host may give the console. */
export interface HouseAdminOptions {
  /** Paths begin below the service's `/api`. */
  api?: HostApi;
  upload?: HostUpload;
  surface?: string;
  /** "manage" opens the console of the house; otherwise a house is founded. */
  view?: string;
  houseId?: string;
  me?: { id?: string | null };
  /** Of the service, for the pictures that its data names. */
  assetOrigin?: string;
  /** The tab that opens first. */
  initial?: { sub?: string };
  backLabel?: string;
  navigate?(kind: Destination, sub: string | null, context: { id?: string }): void;
}

/** The same made safe to use. */
export interface HouseHost extends Pick<HubHost, 'api' | 'upload' | 'canUpload' | 'picture' | 'playerId'> {
  surface: (typeof SURFACES)[number];
  backLabel: string;
  navigate(kind: Destination, sub: string | null, context: { id?: string }): void;
}

export function houseHost({
  surface,
  backLabel,
  navigate,
  api,
  upload,
  assetOrigin,
  me,
}: HouseAdminOptions): HouseHost {
  const host = hubHost({ api, upload, assetOrigin, me: { id: recordOf(me).id } });
  const send: HostApi = host.api;
  return {
    ...host,
    // Hosts of the console are told so that nothing goes with it.
    api: (method: string, path: string, body?: unknown) =>
      method === 'DELETE' ? send(method, path, null) : send(method, path, body),
    surface: isOneOf(SURFACES, surface) ? surface : 'app',
    backLabel: textOf(backLabel) || 'Back to House',
    navigate: (...destination) => attempt(navigate, ...destination),
  };
}
