/*
 * Shows a fullscreen switch that follows the real state of the window, including changes made
 * outside this page. The hook prefers the desktop window and falls back to the browser document;
 * both paths report into the same state.
 */
import { useEffect, useState } from 'react';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { SettingsRow, SettingsSection, SettingsSwitch } from './settings-frame';

/**
 * Whether the window is in full screen, and a function to change that. Without the desktop application, it uses the
 * browser's Fullscreen API.
 */
function useFullscreen(): [boolean, (wanted: boolean) => void] {
  const [isFull, setFull] = useState(false);

  useEffect(() => {
    const desktop = desktopBridge()?.window;
    if (desktop) {
      // The answer may arrive after the component is gone. The flag, cleared in the cleanup, makes
      // it go unused.
      let isShown = true;
      desktop.isFullscreen().then(
        (now) => isShown && setFull(now),
        () => {},
      );
      const stop = desktop.onFullscreenChange(setFull);
      return () => {
        isShown = false;
        stop();
      };
    }
    const look = () => setFull(document.fullscreenElement !== null);
    // The event reports only changes, so the current state has to be read once at the start.
    look();
    document.addEventListener('fullscreenchange', look);
    return () => document.removeEventListener('fullscreenchange', look);
  }, []);

  // The desktop call returns the resulting state, while the browser path waits for the
  // `fullscreenchange` listener. A refused request is ignored and leaves the switch as it was.
  function change(wanted: boolean): void {
    const desktop = desktopBridge()?.window;
    if (desktop) desktop.setFullscreen(wanted).then(setFull, () => {});
    else (wanted ? document.documentElement.requestFullscreen() : document.exitFullscreen()).catch(() => {});
  }
  return [isFull, change];
}

export function DisplaySettings() {
  const [isFull, setFull] = useFullscreen();
  return (
    <SettingsSection id="display" title="Display" desc="How the app window behaves." icon="display">
      <SettingsRow
        icon="display"
        label="Fullscreen"
        desc="Toggle between windowed and fullscreen. Remembered next time you open the app."
      >
        <SettingsSwitch label="Fullscreen" checked={isFull} onChange={setFull} />
      </SettingsRow>
    </SettingsSection>
  );
}
