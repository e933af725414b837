/*
 * Draws the header bar with the logo, followed by whatever the caller passes as children.
 */
import type { ReactNode } from 'react';
import { useLogoUrl } from '../../content/assets/use-logo-url';
import './table-head.css';

export function TableHead({ children }: { children?: ReactNode }) {
  return (
    <header className="qlmr-table-head">
      <img src={useLogoUrl()} alt="Quillmoor" />
      {children}
    </header>
  );
}
