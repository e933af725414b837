import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { moveFocus } from '../../dom/arrow-focus';

interface RadioCardGroupProps {
  label: string;
  /** Anything with the role `radio`. */
  children: ReactNode;
  className?: string;
}

const RADIOS = '[role="radio"]';

/** Makes radio buttons of its children: one Tab stop, and arrows that choose as they move. */
export function RadioCardGroup({ label, children, className }: RadioCardGroupProps) {
  const group = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const radios = [...(group.current?.querySelectorAll<HTMLElement>(RADIOS) ?? [])];
    const enabled = radios.filter((radio) => !radio.matches(':disabled, [aria-disabled="true"]'));
    const stop = enabled.find((radio) => radio.matches('[aria-checked="true"]')) ?? enabled[0];
    for (const radio of radios) radio.tabIndex = radio === stop ? 0 : -1;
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
