/*
 * Lists the zones of the slot it is given and passes selection and removal straight to the
 * monitoring store. It keeps no state of its own, so the pressed button follows a selection made
 * elsewhere, such as on the preview.
 */
import type { CameraSlot } from '#shared/camera/camera-profile';
import { zoneColor } from '#shared/camera/zone-types';
import { Icon } from '../../../core/kit/icons/icon';
import { styleVariables } from '../../../core/kit/style-variables';
import { useMonitoringStore } from '../../camera-profiles/monitoring-store';
import { tableZoneLabel } from './table-zone-types';
import './zone-list.css';

/** The zones of the camera, with buttons to select and remove them. */
export function ZoneList({ slot }: { slot: CameraSlot | null }) {
  // The component subscribes to the selection alone; the zones arrive through `slot`, so the
  // parent has to render again when they change.
  const activeZoneId = useMonitoringStore((store) => store.activeZoneId);
  const { setActiveZone, removeSlotZone } = useMonitoringStore.getState();
  // Covers both a missing camera and one without zones.
  if (!slot?.zones.length)
    return (
      <p className="qlmr-field__hint">
        No zones yet. Pick a zone type in Quick Controls and press Draw Zone, then click around the area on
        the preview.
      </p>
    );
  // Pressing the button of the selected zone again clears the selection.
  return (
    <ul className="qlmr-zone-list">
      {slot.zones.map(({ id, type }) => (
        <li key={id} style={styleVariables({ '--tone': zoneColor(type) })}>
          <button
            type="button"
            className="qlmr-zone-list__zone"
            aria-pressed={id === activeZoneId}
            onClick={() => setActiveZone(id === activeZoneId ? null : id)}
          >
            {tableZoneLabel(type)}
          </button>
          <button
            type="button"
            className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm qlmr-btn--icon"
            aria-label={`Delete ${tableZoneLabel(type)}`}
            onClick={() => removeSlotZone(slot.id, id)}
          >
            <Icon name="trash" />
          </button>
        </li>
      ))}
    </ul>
  );
}
