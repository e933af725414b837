/*
 * Draws an icon beside a title and a text; the children end up inside one paragraph, so they must
 * be inline content, not blocks such as lists.
 */
import type { ReactNode } from 'react';
import { LineIcon } from '../../../core/kit/icons/line-icon';
import './hint-box.css';

interface HintBoxProps {
  /** The shapes for a `LineIcon`. */
  icon: ReactNode;
  title: string;
  children: ReactNode;
}

export function HintBox({ icon, title, children }: HintBoxProps) {
  return (
    <aside className="qlmr-hint">
      <LineIcon>{icon}</LineIcon>
      <div>
        <h2 className="qlmr-hint__title">{title}</h2>
        <p>{children}</p>
      </div>
    </aside>
  );
}
