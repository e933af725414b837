import { useEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { classNames } from '#shared/lib/class-names';
import { keepTabInside } from '../../core/dom/tab-stops';
import { CloseButton } from '../../core/kit/buttons/close-button';
import { inPart } from '../../core/parts/in-part';
import './friends-drawer.css';

const FriendsSidebar = inPart(() => import('./friends-sidebar'), 'FriendsSidebar');

interface FriendsDrawerProps {
  isOpen: boolean;
  onClose: () => void;
}

/** A panel that slides in over the page. Its content is always rendered, so that it is visible during the animation. */
export function FriendsDrawer({ isOpen, onClose }: FriendsDrawerProps) {
  const closeButton = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    if (!isOpen) return;
    const opener = document.activeElement;
    closeButton.current?.focus();
    return () => {
      if (opener instanceof HTMLElement) opener.focus();
    };
  }, [isOpen]);

  return createPortal(
    <div className={classNames('qlmr-friends-drawer', isOpen && 'is-open')} inert={!isOpen}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a shortcut for the mouse; the button does the same. */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: as above. */}
      <div className="qlmr-friends-drawer__backdrop" onClick={onClose} />
      <div
        className="qlmr-friends-drawer__panel"
        role="dialog"
        aria-modal="true"
        aria-label="Friends List"
        onKeyDown={(event) => event.key === 'Tab' && keepTabInside(event, event.currentTarget)}
      >
        <header>
          <h2>Friends List</h2>
          <CloseButton ref={closeButton} onClick={onClose} />
        </header>
        <FriendsSidebar />
      </div>
    </div>,
    document.body,
  );
}
