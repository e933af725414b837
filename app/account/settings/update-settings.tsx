/*
 * Shows the installed version and the state of the updater, with a button to check for an update
 * or to restart into a finished one. The status comes from one initial question, from later pushes
 * by the updater, and from a failed check. Without the desktop application there is no updater,
 * and a short note replaces the button.
 */
import { useEffect, useState } from 'react';
import type { UpdaterStatus } from '#shared/bridge/protocol';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { SettingsRow, SettingsSection } from './settings-frame';
import { useAppVersion } from './use-app-version';

/**
 * Null, before any status is known, ends in the default case. An error with an empty message gets
 * the general text, which check() relies on.
 */
export function updateStatusText(status: UpdaterStatus | null): string {
  switch (status?.state) {
    case 'checking':
      return 'Checking…';
    case 'available':
      return `Downloading ${status.version}…`;
    case 'downloading':
      return `Downloading… ${status.percent}%`;
    case 'ready':
      return `Version ${status.version} ready — restart to apply`;
    case 'error':
      return status.message || 'Update check failed';
    case 'not-available':
      return 'You are on the latest version';
    default:
      return 'Check on demand — the app also checks on launch.';
  }
}

export function UpdateSettings() {
  const version = useAppVersion();
  const updater = desktopBridge()?.updater;
  const [status, setStatus] = useState<UpdaterStatus | null>(null);
  const [isChecking, setChecking] = useState(false);

  // The subscription starts in the same run as the question, so no push is lost while the answer
  // is on its way. If "downloading" is pushed first, a late answer of "checking" is dropped. The
  // function that onStatus returns ends the subscription when the component is removed.
  useEffect(() => {
    if (!updater) return;
    // If a status was pushed before this answer arrived, it is newer.
    updater.status().then(
      (now) => setStatus((pushed) => pushed ?? now),
      () => {},
    );
    return updater.onStatus(setStatus);
  }, [updater]);

  async function check(): Promise<void> {
    setChecking(true);
    try {
      await updater?.check();
    } catch {
      // The empty message makes updateStatusText show "Update check failed".
      setStatus({ state: 'error', message: '' });
    } finally {
      // Runs after a failure too, otherwise the button would stay disabled.
      setChecking(false);
    }
  }

  return (
    <SettingsSection id="updates" title="App Updates" desc="Version and release checks." icon="refresh">
      <SettingsRow
        icon="tag"
        label={`Current version ${version || '—'}`}
        desc={<span role="status">{updateStatusText(status)}</span>}
      >
        {!updater && <span>Desktop app only</span>}
        {updater &&
          (status?.state === 'ready' ? (
            <button
              type="button"
              className="qlmr-btn qlmr-btn--primary"
              onClick={() => void updater.restart()}
            >
              Restart now
            </button>
          ) : (
            <button
              type="button"
              className="qlmr-btn"
              disabled={isChecking || status?.state === 'downloading'}
              onClick={() => void check()}
            >
              {isChecking ? 'Checking…' : 'Check for updates'}
            </button>
          ))}
      </SettingsRow>
    </SettingsSection>
  );
}
