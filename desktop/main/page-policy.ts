import type { PagePolicy, PermissionName } from '../platform/platform';
import type { Addresses } from './addresses';

const PERMISSIONS: readonly PermissionName[] = [
  'media',
  'fullscreen',
  'clipboard-sanitized-write',
  'geolocation',
];

/** Windows show the client page alone; what they would open beside it is for the user's own browser. */
export function pagePolicy(addresses: Addresses, leave: (url: string) => void): PagePolicy {
  return {
    mayNavigate: addresses.isAppUrl,
    leave,
    permissions: PERMISSIONS,
    mayAsk: (url) => {
      // A local file must be the client page itself, since all local files count as of one origin.
      const granted =
        addresses.isAllowedPermissionOrigin(url) && (addresses.isAppUrl(url) || !url.startsWith('file:'));
      for (const permission of PERMISSIONS) {
        console.log(`[permissions] ${permission}: ${granted ? 'granted' : 'denied'}`);
      }
      return granted;
    },
  };
}
