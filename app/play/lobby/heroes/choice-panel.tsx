/*
 * Lays out a choice in the lobby as a step 1 panel, with the subtitle above the content. It holds
 * no state: callers supply the content and, if needed, an action for the panel.
 */
import type { ReactNode } from 'react';
import { Panel } from '../../../core/kit/layout/panel';
import './choice-panel.css';

interface ChoicePanelProps {
  title: string;
  subtitle: string;
  action?: ReactNode;
  children: ReactNode;
}

/** The panel in which a player chooses their hero. */
export function ChoicePanel({ title, subtitle, action, children }: ChoicePanelProps) {
  return (
    <Panel step={1} accent="arena" title={title} actions={action}>
      <div className="qlmr-lobby-choice">
        <p className="qlmr-lobby-choice__subtitle">{subtitle}</p>
        {children}
      </div>
    </Panel>
  );
}
