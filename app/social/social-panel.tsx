import type { ComponentProps } from 'react';
import { Panel } from '../core/kit/layout/panel';
import './social-panel.css';

/** A panel of the social hub. Its lists also fit into a narrow column. */
export function SocialPanel(panel: Omit<ComponentProps<typeof Panel>, 'className'>) {
  return <Panel {...panel} className="qlmr-social-panel" />;
}
