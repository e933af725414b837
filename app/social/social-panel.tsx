import type { ComponentProps } from 'react';
import { Panel } from '../core/kit/layout/panel';
import './social-panel.css';

/** A panel of the social hub, whose lists may stand in a narrow column. */
export function SocialPanel(panel: Omit<ComponentProps<typeof Panel>, 'className'>) {
  return <Panel {...panel} className="qlmr-social-panel" />;
}
