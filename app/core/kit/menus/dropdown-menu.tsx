import { type ReactNode, useRef, useState } from 'react';
import type { MenuAlign } from '#modules/kit/dom/menu-position';
import { OpenMenu } from './open-menu';

interface DropdownMenuProps {
  /** The accessible name of both the trigger and the menu. */
  label: string;
  trigger: ReactNode;
  triggerClassName?: string;
  menuClassName?: string;
  align?: MenuAlign;
  /**
   * Buttons with the role `menuitem`. Clicking one closes the menu, unless it is in an element with the role `group`.
   */
  children: ReactNode;
}

export function DropdownMenu({
  label,
  trigger,
  triggerClassName,
  menuClassName = 'qlmr-menu',
  align = 'left',
  children,
}: DropdownMenuProps) {
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  return (
    <>
      <button
        ref={button}
        type="button"
        className={triggerClassName}
        aria-label={label}
        aria-haspopup="menu"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {trigger}
      </button>
      {isOpen && (
        <OpenMenu
          trigger={button}
          label={label}
          className={menuClassName}
          align={align}
          onClose={() => setOpen(false)}
        >
          {children}
        </OpenMenu>
      )}
    </>
  );
}
