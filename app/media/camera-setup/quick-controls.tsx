/*
 * Offers the buttons that change how the camera picture is shown, and the zone tools when the page
 * asks for them. Mirror and flip belong to the camera slot and go to the monitoring store, while
 * the game view lives in the zone editor store that the page passes in.
 */
import { useStore } from 'zustand';
import type { CameraSlot } from '#shared/camera/camera-profile';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { ToggleButton } from './toggle-button';
import type { ZoneEditorStore } from './zones/zone-editor';
import { ZoneTools } from './zones/zone-tools';

interface QuickControlsProps {
  slot: CameraSlot | null;
  editor: ZoneEditorStore;
  hasZoneTools: boolean;
  /**
   * Receives the button itself, so that the page can focus it again after the guide closes.
   */
  onPrintGuide: (button: HTMLElement) => void;
}

export function QuickControls({ slot, editor, hasZoneTools, onPrintGuide }: QuickControlsProps) {
  const isGameViewShown = useStore(editor, (state) => state.isGameViewShown);
  const { setCameraSlotMirrored, setCameraSlotFlippedVertical } = useMonitoringStore.getState();
  // Without a slot both buttons appear off, and the `slot &&` checks make their clicks do nothing.
  const { mirrored = false, flippedVertical = false } = slot ?? {};
  return (
    <>
      <div className="qlmr-camera-page__row">
        <ToggleButton isOn={mirrored} onClick={() => slot && setCameraSlotMirrored(slot.id, !mirrored)}>
          Mirror
        </ToggleButton>
        <ToggleButton
          isOn={flippedVertical}
          onClick={() => slot && setCameraSlotFlippedVertical(slot.id, !flippedVertical)}
        >
          Flip Vertical
        </ToggleButton>
        <ToggleButton isOn={isGameViewShown} onClick={editor.getState().toggleGameView}>
          Game View
        </ToggleButton>
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          onClick={({ currentTarget }) => onPrintGuide(currentTarget)}
        >
          Print Guide
        </button>
      </div>
      {hasZoneTools && <ZoneTools editor={editor} slot={slot} />}
    </>
  );
}
