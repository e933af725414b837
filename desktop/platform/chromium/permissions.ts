import type { PermissionName, PlatformOptions } from '../platform';
import type { Session } from './session';

/** What the browser calls them. Full screen needs no permission there, only the user's click. */
const NAMES: Readonly<Record<PermissionName, readonly string[]>> = {
  media: ['audioCapture', 'videoCapture'],
  fullscreen: [],
  'clipboard-sanitized-write': ['clipboardSanitizedWrite'],
  geolocation: ['geolocation'],
};

/** Settles all permissions beforehand, so that the browser never asks the user and refuses whatever is not granted. */
export async function settlePermissions(
  browser: Session,
  { permissions, mayAsk }: PlatformOptions['policy'],
  url: string,
): Promise<void> {
  const { protocol, origin } = new URL(url);
  await Promise.all([
    browser.send('Browser.grantPermissions', { permissions: [] }),
    mayAsk(url) &&
      browser.send('Browser.grantPermissions', {
        origin: protocol === 'file:' ? 'file:///' : origin,
        permissions: permissions.flatMap((name) => NAMES[name]),
      }),
  ]);
}
