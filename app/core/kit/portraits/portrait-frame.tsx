import type { ReactNode } from 'react';
import { isOneOf } from '#shared/lib/records';
import { PORTRAIT_BORDERS } from '#shared/profile/cosmetics';
import './portrait-frame.css';

interface PortraitFrameProps {
  /** The border that the player chose. It may be one that this version of the client doesn't know. */
  border: string;
  size?: 'sm' | 'md' | 'lg';
  children: ReactNode;
}

export function PortraitFrame({ border, size = 'md', children }: PortraitFrameProps) {
  const isStyled = border !== 'none' && isOneOf(PORTRAIT_BORDERS, border);
  return (
    <span className="qlmr-portrait" data-size={size} data-border={isStyled ? border : undefined}>
      {children}
    </span>
  );
}
