/*
 * Asks the desktop bridge for the version once; without a bridge or after a failure it stays
 * empty.
 */
import { useEffect, useState } from 'react';
import { desktopBridge } from '../../core/device/desktop-bridge';

/** "" until loaded. */
export function useAppVersion(): string {
  const [version, setVersion] = useState('');
  useEffect(() => {
    desktopBridge()
      ?.getAppVersion()
      .then(setVersion, () => {});
  }, []);
  return version;
}
