/*
 * Draws the search field of the top bar and moves the focus to it on Ctrl+K or ⌘K, pressed
 * anywhere in the document. The hint beside the field names the shortcut for the platform.
 */
import { useEffect, useRef, useState } from 'react';
import { desktopBridge } from '../../../core/device/desktop-bridge';
import { ShellIcon } from '../../../core/kit/icons/shell-icon';

export function SearchBox() {
  const input = useRef<HTMLInputElement>(null);
  const isMac = useIsMac();

  useEffect(() => {
    const focusOnShortcut = (event: KeyboardEvent) => {
      const hasModifier = event.ctrlKey || event.metaKey;
      // Shift or Caps Lock makes the key an upper-case `K`, hence the lower-casing.
      if (!hasModifier || event.key.toLowerCase() !== 'k') return;
      // Comes before the dialog check, so the browser's own action for the shortcut is held back
      // even when the focus stays where it is.
      event.preventDefault();
      // Not behind a dialog: the user may be typing there.
      if (!document.querySelector('.qlmr-overlay:not([inert])')) input.current?.focus();
    };
    document.addEventListener('keydown', focusOnShortcut);
    return () => document.removeEventListener('keydown', focusOnShortcut);
  }, []);

  return (
    <div className="qlmr-search">
      <ShellIcon name="search" />
      <input ref={input} type="text" placeholder="Search..." aria-label="Search" autoComplete="off" />
      <kbd>{isMac ? '⌘K' : 'Ctrl+K'}</kbd>
    </div>
  );
}

function useIsMac(): boolean {
  // Stays false without a desktop bridge or when it fails to answer, and the hint then reads
  // Ctrl+K. The listener takes both modifiers, so this affects nothing but the hint.
  const [isMac, setMac] = useState(false);
  useEffect(() => {
    desktopBridge()
      ?.getPlatform()
      .then(
        (platform) => setMac(platform === 'darwin'),
        () => {},
      );
  }, []);
  return isMac;
}
