/*
 * Gives the setup page's panels a common look, with an icon before the title. Props it doesn't use
 * itself, such as `actions`, `padding` and `className`, are passed on to `Panel`.
 */
import type { ReactNode } from 'react';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';

interface SetupPanelProps {
  icon: string;
  title: string;
  actions?: ReactNode;
  padding?: 'none' | 'md';
  className?: string;
  children: ReactNode;
}

export function SetupPanel({ icon, title, children, ...rest }: SetupPanelProps) {
  const heading = (
    <span className="qlmr-camera-page__heading">
      <Icon name={icon} /> {title}
    </span>
  );
  return (
    <Panel accent="arena" title={heading} contentClassName="qlmr-camera-page__panel" {...rest}>
      {children}
    </Panel>
  );
}
