import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { moveFocus, usableControls } from '#modules/kit/dom/arrow-focus';

interface RadioCardGroupProps {
  label: string;
  /** Elements with the role `radio`. */
  children: ReactNode;
  className?: string;
}

const RADIOS = '[role="radio"]';

/** Gives its children the keyboard behaviour of radio buttons: one Tab stop, and arrow keys that select. */
export function RadioCardGroup({ label, children, className }: RadioCardGroupProps) {
  const group = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!group.current) return;
    const enabled = usableControls(group.current, RADIOS);
    const stop = enabled.find((radio) => radio.matches('[aria-checked="true"]')) ?? enabled[0];
    for (const radio of group.current.querySelectorAll<HTMLElement>(RADIOS)) {
      radio.tabIndex = radio === stop ? 0 : -1;
    }
  });
  return (
    <div
      ref={group}
      className={className}
      role="radiogroup"
      aria-label={label}
      onKeyDown={(event) => moveFocus(event, RADIOS)?.click()}
    >
      {children}
    </div>
  );
}
