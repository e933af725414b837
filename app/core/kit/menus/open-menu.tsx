import {
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';
import { useLocation } from 'react-router';
import { moveFocus } from '#modules/kit/dom/arrow-focus';
import type { MenuAlign } from '#modules/kit/dom/menu-position';
import { classNames } from '#shared/lib/class-names';
import { useEscape } from '../../dom/use-escape';
import { useOutside } from '../../dom/use-outside';
import { styleVariables } from '../style-variables';
import { useMenuPlace } from './use-menu-place';
import '#modules/kit/pieces/menu.css';

const ITEMS = '[role^="menuitem"]';

/** Items that close the menu. Those in a group change a setting, so the menu stays open. */
const ENDING = '[role="menu"] > [role="menuitem"]';

interface OpenMenuProps {
  trigger: RefObject<HTMLElement | null>;
  label: string;
  className: string;
  align: MenuAlign;
  onClose: () => void;
  children: ReactNode;
}

export function OpenMenu({ trigger, label, className, align, onClose, children }: OpenMenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  const place = useMenuPlace(trigger, menu, align);
  const placed = place !== null;

  useLayoutEffect(() => {
    const element = menu.current;
    if (!placed || element?.contains(document.activeElement)) return;
    element?.querySelector<HTMLElement>(`${ITEMS}:not(:disabled)`)?.focus();
  }, [placed]);

  const closeToTrigger = () => {
    onClose();
    trigger.current?.focus();
  };
  useEscape(true, closeToTrigger);
  useOutside('mousedown', [trigger, menu], onClose);
  useOutside('focusin', [trigger, menu], onClose);
  useScreenChange(onClose);

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') moveFocus(event, ITEMS);
    // The menu is rendered at the end of the page. Focus the trigger first, so that Tab continues from there.
    if (event.key === 'Tab') trigger.current?.focus();
  };
  const onClick = ({ target }: MouseEvent) => {
    if (target instanceof Element && target.closest(ENDING)) closeToTrigger();
  };

  return createPortal(
    <div
      ref={menu}
      className={classNames('qlmr-menu-layer', className)}
      role="menu"
      aria-label={label}
      tabIndex={-1}
      style={
        place ? { ...place, ...styleVariables({ '--menu-top': `${place.top}px` }) } : { visibility: 'hidden' }
      }
      onKeyDown={onKeyDown}
      onClick={onClick}
    >
      {children}
    </div>,
    // Render the menu into the dialog's overlay if there is one, or it would be hidden below the dialog.
    trigger.current?.closest('.qlmr-overlay') ?? document.body,
  );
}

function useScreenChange(leave: () => void): void {
  const location = useLocation();
  const [openedAt] = useState(location);
  const onLeave = useEffectEvent(leave);
  useEffect(() => {
    if (location !== openedAt) onLeave();
  }, [location, openedAt]);
}
