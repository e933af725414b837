import { useState } from 'react';
import { storedJson } from '#modules/kit/device/stored-value';
import { isRecord } from '#shared/lib/records';

/** How a video is flipped, either by its sender or by its viewer. */
export interface CameraView {
  mirrored: boolean;
  flippedVertical: boolean;
}

export const DEFAULT_CAMERA_VIEW: Readonly<CameraView> = { mirrored: false, flippedVertical: false };

/** How the player has flipped or rotated the opponent's board on their own screen. */
export interface OpponentView extends CameraView {
  rotated180: boolean;
}

const storedView = storedJson<OpponentView>('device', 'qlmr_opponent_view_transform', (found) => {
  const { mirrored, flippedVertical, rotated180 } = isRecord(found) ? found : {};
  return {
    mirrored: mirrored === true,
    flippedVertical: flippedVertical === true,
    rotated180: rotated180 === true,
  };
});

/** The current view, and a function that toggles one of its fields. */
export function useOpponentViewTransform(): [OpponentView, (field: keyof OpponentView) => void] {
  const [view, setView] = useState(storedView.read);
  const toggle = (field: keyof OpponentView) => {
    const changed = { ...view, [field]: !view[field] };
    storedView.write(changed);
    setView(changed);
  };
  return [view, toggle];
}

/** The CSS `transform` of a video: first the sender's flips, then the viewer's. */
export function composeVideoTransform(
  sender?: Partial<CameraView> | null,
  view?: Partial<OpponentView> | null,
): string | undefined {
  const steps = [
    sender?.mirrored && 'scaleX(-1)',
    sender?.flippedVertical && 'scaleY(-1)',
    view?.mirrored && 'scaleX(-1)',
    view?.flippedVertical && 'scaleY(-1)',
    view?.rotated180 && 'rotate(180deg)',
  ];
  return steps.filter(Boolean).join(' ') || undefined;
}
