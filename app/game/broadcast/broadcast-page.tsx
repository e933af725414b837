/*
 * Puts three layers into one page: the feeds of the board cameras, the visual effects and the
 * match overlay. The cameras come from the monitoring store, the match from `useBroadcastState`,
 * and effects arrive over the broadcast channel and go into the queue of this window. Until a
 * match state arrives, a waiting notice is shown along with the cameras.
 */
import { useEffect, useMemo, useState } from 'react';
import {
  boardCameraSlots,
  type CameraSlot,
  type MonitoringProfile,
  newCameraSlot,
} from '#shared/camera/camera-profile';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { VfxLayer } from '../effects/vfx-layer';
import { useVfxQueue } from '../session/vfx-queue';
import { onBroadcastEffect } from './broadcast-link';
import { BroadcastSlotFeed } from './broadcast-slot-feed';
import { OverlayPlayerPanels } from './overlay-player-panels';
import { useBroadcastState } from './use-broadcast-state';
import './broadcast-page.css';

/** The page that streaming software captures: the player's board cameras with the match overlay on top. */
export function BroadcastPage() {
  const onAir = useBroadcastState();
  const profile = useMonitoringStore((store) => store.profile);
  // Rebuilt only when the profile changes, not when a match update or the zones button renders the
  // page again.
  const slots = useMemo(() => broadcastSlots(profile), [profile]);
  const [areZonesShown, setZonesShown] = useState(true);

  // The effect returns the function that stops listening, so no listener outlives the page. The
  // queue is read through `getState`, which doesn't subscribe the page to it.
  useEffect(() => onBroadcastEffect((effect) => useVfxQueue.getState().enqueue(effect)), []);

  return (
    <main className="qlmr-broadcast" data-theme="dark">
      <h1 className="qlmr-unseen">Broadcast</h1>
      <div className="qlmr-broadcast__feeds">
        {slots.map((slot) => (
          <BroadcastSlotFeed key={slot.id} {...{ slot, areZonesShown }} />
        ))}
        {slots.length === 0 && <p>No camera configured</p>}
      </div>
      <VfxLayer />
      <OverlayPlayerPanels {...onAir} />
      {!onAir.state && (
        <p className="qlmr-broadcast__waiting" role="status">
          Waiting for game to start...
        </p>
      )}
      <button
        type="button"
        className="qlmr-btn qlmr-broadcast__zones"
        onClick={() => setZonesShown(!areZonesShown)}
      >
        {areZonesShown ? 'Hide Zones' : 'Show Zones'}
      </button>
    </main>
  );
}

/** The board cameras. Older profiles have no camera slots: they keep one camera and its zones on the profile itself. */
function broadcastSlots({ cameras, cameraDeviceId, zones }: MonitoringProfile): CameraSlot[] {
  // Slots that have no device chosen yet are left out. If none remains, the camera on the profile
  // itself is used, and without that one the list is empty and the page shows its notice.
  const slots = boardCameraSlots(cameras).filter(({ deviceId }) => deviceId !== '');
  if (slots.length === 0 && cameraDeviceId)
    return [{ ...newCameraSlot(), id: cameraDeviceId, deviceId: cameraDeviceId, zones }];
  // A slot's own zones win. One without zones gets those of the profile, in a copy, so that the
  // stored slot isn't changed.
  return slots.map((slot) => (slot.zones.length > 0 ? slot : { ...slot, zones }));
}
