import { attempt, type HostApi, type HostUpload } from '#modules/kit/frame/host-api';
import { type HubHost, hubHost } from '#modules/organizer-hub/hub-host';
import { isOneOf, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';

const SURFACES = ['app', 'mobile', 'desktop'] as const;

/**
 * Where the host should navigate: to a tab of this console ("manage", which has already opened it), to the House's
 * page, or to the list of all Houses.
 */
type Destination = 'manage' | 'house' | 'browse';

/** The options that hosts pass to `mount`. */
export interface HouseAdminOptions {
  /** Paths are relative to the service's `/api`. */
  api?: HostApi;
  upload?: HostUpload;
  surface?: string;
  /** "manage" opens the console of `houseId`. Any other value shows the form to found a House. */
  view?: string;
  houseId?: string;
  me?: { id?: string | null };
  /** Origin of the service, to resolve picture URLs. */
  assetOrigin?: string;
  /** The tab to open first. */
  initial?: { sub?: string };
  backLabel?: string;
  navigate?(kind: Destination, sub: string | null, context: { id?: string }): void;
}

/** The same options, validated and with defaults. */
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
    // Hosts of this console expect null as the body of a DELETE.
    api: (method: string, path: string, body?: unknown) =>
      method === 'DELETE' ? send(method, path, null) : send(method, path, body),
    surface: isOneOf(SURFACES, surface) ? surface : 'app',
    backLabel: textOf(backLabel) || 'Back to House',
    navigate: (...destination) => attempt(navigate, ...destination),
  };
}
