import type { ReactNode } from 'react';
import { useLogoUrl } from '../../content/assets/use-logo-url';
import { HostWatchingBadge } from '../../media/peer/host-watching-badge';
import './table-head.css';

export function TableHead({ children }: { children?: ReactNode }) {
  return (
    <header className="qlmr-table-head">
      <img src={useLogoUrl()} alt="Quillmoor" />
      <HostWatchingBadge />
      {children}
    </header>
  );
}
