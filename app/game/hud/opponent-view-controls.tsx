/*
 * Offers buttons that change how the opponent's picture looks to this viewer. It keeps no state: a
 * click reports the name of a flag, and the button shows as on once the parent passes a `view`
 * with that flag set.
 */
import type { RefObject } from 'react';
import { toggleElementFullscreen } from '../../media/view/fullscreen';
import type { OpponentView } from '../../media/view/opponent-view';
import { FlipIcon, FullscreenIcon, MirrorIcon, RotateIcon } from '../../media/view/view-icons';
import { ViewButton } from './view-button';

interface OpponentViewControlsProps {
  view: OpponentView;
  /**
   * Receives which flag to flip, not its new value, so the owner of the view works that out.
   */
  onToggle: (flag: keyof OpponentView) => void;
  /**
   * The element to show in fullscreen. If it encloses these controls, they stay within reach
   * there.
   */
  panel: RefObject<HTMLElement | null>;
}

export function OpponentViewControls({ view, onToggle, panel }: OpponentViewControlsProps) {
  return (
    <div className="qlmr-view-controls">
      <ViewButton
        icon={<MirrorIcon />}
        label="Mirror opponent's camera (your view only)"
        isOn={view.mirrored}
        onClick={() => onToggle('mirrored')}
      />
      <ViewButton
        icon={<FlipIcon />}
        label="Flip opponent's camera (your view only)"
        isOn={view.flippedVertical}
        onClick={() => onToggle('flippedVertical')}
      />
      <ViewButton
        icon={<RotateIcon />}
        label="Rotate opponent's camera 180° (your view only)"
        isOn={view.rotated180}
        onClick={() => onToggle('rotated180')}
      />
      <ViewButton
        icon={<FullscreenIcon />}
        label="Fullscreen (your view only)"
        onClick={() => toggleElementFullscreen(panel)}
      />
    </div>
  );
}
