import { type ReactNode, useEffect } from 'react';
import { closeWindow, desktopBridge } from '../../core/device/desktop-bridge';
import { isMainWindow } from '../../core/device/which-window';
import { Panel } from '../../core/kit/layout/panel';
import { leadMainWindow } from '../../core/live-game/lead-main-window';
import './webcam-window.css';

/** Wraps drafts and matches. Fair play is only monitored in the main window, so they can't be played in any other. */
export function MainWindowOnly({ children }: { children: ReactNode }) {
  return !desktopBridge() || isMainWindow() ? children : <PlayedElsewhere />;
}

function PlayedElsewhere() {
  // The draft's timer is already running, and the service bans and picks for players who are absent.
  useEffect(() => leadMainWindow(location.hash.slice(1)), []);
  return (
    <div className="qlmr-webcam-window">
      <Panel accent="arena" eyebrow="THE ARENA" title="You play in the main window">
        <p>This window was opened beside it. Go on in the main window: your match is there.</p>
        <div className="qlmr-actions">
          <button type="button" className="qlmr-btn qlmr-btn--primary" onClick={closeWindow}>
            Close This Window
          </button>
        </div>
      </Panel>
    </div>
  );
}
