/*
 * Draws a row of controls for choosing between selecting and drawing zones, and for picking the
 * type of zone to draw. It keeps no state of its own: tool, type and draft come from subscriptions
 * to the editor's store, and clicks go back as actions of that store, which then render the row
 * again. The zones of the slot decide which types the list offers, and without a slot drawing is
 * disabled.
 */
import { useStore } from 'zustand';
import type { CameraSlot } from '#shared/camera/camera-profile';
import { ToggleButton } from '../toggle-button';
import { TABLE_ZONE_TYPES } from './table-zone-types';
import { isFree, offeredZoneType, type ZoneEditorStore } from './zone-editor';

export function ZoneTools({ editor, slot }: { editor: ZoneEditorStore; slot: CameraSlot | null }) {
  const tool = useStore(editor, (state) => state.tool);
  const drawType = useStore(editor, (state) => state.drawType);
  const draft = useStore(editor, (state) => state.draft);
  const { chooseSelect, chooseDraw, setDrawType } = editor.getState();
  // Keep the type of the polygon that is being drawn in the list, although the camera already has a zone of it.
  const drafted = slot?.zones.find(({ id }) => id === draft?.zoneId)?.type;
  const offered = TABLE_ZONE_TYPES.filter(({ type }) => type === drafted || isFree(slot, type));
  // The select element answers a plain string. Looking it up among the offered types gives
  // `setDrawType` a typed value and drops one that isn't offered.
  const choose = (wanted: string) => {
    const chosen = offered.find(({ type }) => type === wanted);
    if (chosen) setDrawType(chosen.type);
  };
  return (
    <div className="qlmr-camera-page__row">
      <ToggleButton isOn={tool === 'select'} onClick={chooseSelect}>
        Select
      </ToggleButton>
      <select
        aria-label="Zone type to draw"
        value={drafted ?? offeredZoneType(slot, drawType)}
        disabled={drafted !== undefined}
        onChange={({ target }) => choose(target.value)}
      >
        {offered.map(({ type, label }) => (
          <option key={type} value={type}>
            {label}
          </option>
        ))}
      </select>
      <ToggleButton isOn={tool === 'polygon'} disabled={!slot || offered.length === 0} onClick={chooseDraw}>
        Draw Zone
      </ToggleButton>
      <p className="qlmr-field__hint">
        {tool === 'polygon'
          ? 'Click to place vertices. Click the first one to close.'
          : 'Drag zones to move, handles to resize.'}
      </p>
    </div>
  );
}
