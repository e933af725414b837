import type { RefObject } from 'react';
import type { OpponentView } from '../room/use-opponent-view';
import { toggleFullscreen, ViewButton } from './view-button';

interface OpponentViewControlsProps {
  view: OpponentView;
  onToggle: (flag: keyof OpponentView) => void;
  panel: RefObject<HTMLElement | null>;
}

export function OpponentViewControls({ view, onToggle, panel }: OpponentViewControlsProps) {
  return (
    <div className="qlmr-view-controls">
      <ViewButton
        shape="mirror"
        label="Mirror opponent's camera (your view only)"
        isOn={view.mirrored}
        onClick={() => onToggle('mirrored')}
      />
      <ViewButton
        shape="flip"
        label="Flip opponent's camera (your view only)"
        isOn={view.flippedVertical}
        onClick={() => onToggle('flippedVertical')}
      />
      <ViewButton
        shape="rotate"
        label="Rotate opponent's camera 180° (your view only)"
        isOn={view.rotated180}
        onClick={() => onToggle('rotated180')}
      />
      <ViewButton
        shape="fullscreen"
        label="Fullscreen (your view only)"
        onClick={() => toggleFullscreen(panel.current)}
      />
    </div>
  );
}
