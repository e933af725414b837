import type { PermissionName, PlatformOptions } from '../platform';
import type { Session } from './session';

/** The browser's names of the permissions. Fullscreen requires no permission, only a click. */
const NAMES: Readonly<Record<PermissionName, readonly string[]>> = {
  media: ['audioCapture', 'videoCapture'],
  fullscreen: [],
  'clipboard-sanitized-write': ['clipboardSanitizedWrite'],
  geolocation: ['geolocation'],
};

/** Grants the permissions in advance and refuses all others, so that the browser never asks the user. */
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
