import {
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  type RefObject,
  useLayoutEffect,
  useRef,
} from 'react';
import { createPortal } from 'react-dom';
import { moveFocus } from '../../dom/arrow-focus';
import { classNames } from '../class-names';
import { useEscape } from '../overlays/use-escape';
import type { MenuAlign } from './menu-position';
import { useLeaving } from './use-leaving';
import { useMenuPlace } from './use-menu-place';
import './menu.css';

const ITEMS = '[role="menuitem"]';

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
    element?.querySelector<HTMLElement>(ITEMS)?.focus();
  }, [placed]);

  const closeToTrigger = () => {
    onClose();
    trigger.current?.focus();
  };
  useEscape(true, closeToTrigger);
  useLeaving([trigger, menu], onClose);

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === 'ArrowDown' || event.key === 'ArrowUp') moveFocus(event, ITEMS);
  };
  const onClick = ({ target }: MouseEvent) => {
    if (target instanceof Element && target.closest(ITEMS)) closeToTrigger();
  };

  return createPortal(
    <div
      ref={menu}
      className={classNames('qlmr-menulayer', className)}
      role="menu"
      aria-label={label}
      tabIndex={-1}
      style={place ?? { visibility: 'hidden' }}
      onKeyDown={onKeyDown}
      onClick={onClick}
    >
      {children}
    </div>,
    document.body,
  );
}
