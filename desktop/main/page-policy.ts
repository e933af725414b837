import type { PagePolicy, PermissionName } from '../platform/platform';
import type { Addresses } from './addresses';

const PERMISSIONS: readonly PermissionName[] = [
  'media',
  'fullscreen',
  'clipboard-sanitized-write',
  'geolocation',
];

/** Windows only show the client page. Other addresses are opened in the user's own browser by `leave`. */
export function pagePolicy(addresses: Addresses, leave: (url: string) => void): PagePolicy {
  return {
    mayNavigate: addresses.isAppUrl,
    leave,
    permissions: PERMISSIONS,
    mayAsk: (url) => {
      // All local files share one origin, so compare the whole URL for them.
      const granted =
        addresses.isAllowedPermissionOrigin(url) && (addresses.isAppUrl(url) || !url.startsWith('file:'));
      for (const permission of PERMISSIONS) {
        console.log(`[permissions] ${permission}: ${granted ? 'granted' : 'denied'}`);
      }
      return granted;
    },
  };
}
