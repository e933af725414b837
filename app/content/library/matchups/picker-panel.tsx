/*
 * Frames the hero picker of one side in a panel with a Cancel button and scrolls it into view when
 * it appears.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { Panel } from '../../../core/kit/layout/panel';
import { SIDE_PANELS, type Side } from '../sides';

interface PickerPanelProps {
  side: Side;
  title: string;
  onClose: () => void;
  children: ReactNode;
}

/** The panel opens below the clicked slot, which may be outside the view. */
export function PickerPanel({ side, title, onClose, children }: PickerPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // `nearest` scrolls no further than needed, and not at all if the panel is fully visible. This
    // runs once per mount, not when `side` changes.
    panel.current?.scrollIntoView({ block: 'nearest' });
  }, []);
  return (
    <div ref={panel} data-side={side}>
      <Panel
        title={title}
        accent={SIDE_PANELS[side]}
        actions={
          <button type="button" className="qlmr-btn qlmr-btn--sm" onClick={onClose}>
            Cancel
          </button>
        }
      >
        {children}
      </Panel>
    </div>
  );
}
