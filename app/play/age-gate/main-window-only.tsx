import { type ReactNode, useEffect } from 'react';
import { closeWindow, desktopBridge } from '../../core/device/desktop-bridge';
import { isMainWindow } from '../../core/device/which-window';
import { Panel } from '../../core/kit/layout/panel';
import { leadMainWindow } from '../../core/live-game/lead-main-window';
import './webcam-window.css';

/**
 * Stands around a draft and a match: only the main window is captured for fair play, so nobody plays in one that was
 * opened beside it.
 */
export function MainWindowOnly({ children }: { children: ReactNode }) {
  return !desktopBridge() || isMainWindow() ? children : <PlayedElsewhere />;
}

function PlayedElsewhere() {
  // The draft's clock runs already, and bans and picks for whoever isn't there.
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
