/*
 * Shows a notice once the desktop updater reports a downloaded version, and offers to restart now
 * or later. The version in the state decides whether anything is drawn: a `ready` status sets it
 * and "Later" clears it. Without a desktop bridge the notice never appears.
 */
import { useEffect, useState } from 'react';
import type { UpdaterStatus } from '#shared/bridge/protocol';
import { desktopBridge } from '../../../core/device/desktop-bridge';
import './update-ready-toast.css';

/** Offers to restart the client after an update was downloaded. */
export function UpdateReadyToast() {
  const [version, setVersion] = useState<string | null>(null);
  const [isRestarting, setRestarting] = useState(false);

  useEffect(() => {
    const updater = desktopBridge()?.updater;
    if (!updater) return;
    const offer = (status: UpdaterStatus | null) => {
      // Other states are ignored and don't take back an offer. A further `ready` status brings a
      // dismissed notice back.
      if (status?.state === 'ready') setVersion(status.version);
    };
    // Asks for the present status as well as subscribing, since the download may have ended before
    // this was mounted. If asking fails, the subscription still works.
    updater.status().then(offer, () => {});
    return updater.onStatus(offer);
  }, []);

  if (!version) return null;

  const restart = () => {
    // Reset just on failure, so the button can be pressed again. After a successful call it stays
    // disabled while the client goes down.
    setRestarting(true);
    desktopBridge()
      ?.updater.restart()
      .catch(() => setRestarting(false));
  };
  return (
    <section className="qlmr-update" aria-label="Update ready">
      <h2 className="qlmr-update__title">Update ready</h2>
      <p className="qlmr-update__text">
        Version {version} has been downloaded. Restart to apply it — or keep playing and it will install when
        you close the app.
      </p>
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={() => setVersion(null)}>
          Later
        </button>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--primary"
          disabled={isRestarting}
          onClick={restart}
        >
          {isRestarting ? 'Restarting...' : 'Restart now'}
        </button>
      </div>
    </section>
  );
}
