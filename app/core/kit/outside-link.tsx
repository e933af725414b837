import type { ReactNode } from 'react';

interface OutsideLinkProps {
  href: string;
  children: ReactNode;
}

/** Opens in the player's own browser. */
export function OutsideLink({ href, children }: OutsideLinkProps) {
  return (
    <a href={href} target="_blank" rel="noopener noreferrer">
      {children}
    </a>
  );
}
