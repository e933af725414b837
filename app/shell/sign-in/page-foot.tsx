/*
 * Draws the foot of the login page, with a support button that reports to the parent and, in the
 * desktop application, a button that closes the window.
 */
import { closeWindow, desktopBridge } from '../../core/device/desktop-bridge';
import { LineIcon } from '../../core/kit/icons/line-icon';

export function PageFoot({ onContactSupport }: { onContactSupport: () => void }) {
  // The bridge is looked up in each render, without a subscription: a bridge that appears later
  // shows up only when something else causes a render.
  return (
    <footer className="qlmr-login__foot">
      <button type="button" className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm" onClick={onContactSupport}>
        Contact support
      </button>
      <span>Wrenfield, LLC</span>
      {desktopBridge() && (
        <button type="button" className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm" onClick={closeWindow}>
          <LineIcon>
            <path d="M14 4h4a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2h-4M10 16l-4-4 4-4M6 12h9" />
          </LineIcon>
          Exit Application
        </button>
      )}
    </footer>
  );
}
