import { useEffect, useMemo, useState } from 'react';
import { boardCameraSlots, type CameraSlot, type MonitoringProfile } from '#shared/camera/camera-profile';
import { followDevices } from '../../media/camera-profiles/follow-devices';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { followStoredProfile } from '../../media/camera-profiles/profile-storage';
import { VfxLayer } from '../effects/vfx-layer';
import { useVfxQueue } from '../session/vfx-queue';
import { onBroadcastEffect } from './broadcast-link';
import { BroadcastSlotFeed } from './broadcast-slot-feed';
import { OverlayPlayerPanels } from './overlay-player-panels';
import { useBroadcastState } from './use-broadcast-state';
import './broadcast-page.css';

/** What streaming software captures: the player's table, and over it the match. */
export function BroadcastPage() {
  const state = useBroadcastState();
  const profile = useMonitoringStore((store) => store.profile);
  const slots = useMemo(() => broadcastSlots(profile), [profile]);
  const [areZonesShown, setZonesShown] = useState(true);

  useEffect(followDevices, []);
  useEffect(() => onBroadcastEffect((effect) => useVfxQueue.getState().enqueue(effect)), []);
  // The player may turn the picture or take another camera during the match.
  useEffect(() => followStoredProfile((changed) => useMonitoringStore.setState({ profile: changed })), []);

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
      <OverlayPlayerPanels state={state} />
      {!state && (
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

/** The cameras over the table. Older profiles have but one, which stands in no slot, or zones that do. */
function broadcastSlots({ cameras, cameraDeviceId, zones }: MonitoringProfile): CameraSlot[] {
  const slots = boardCameraSlots(cameras).filter(({ deviceId }) => deviceId !== '');
  if (slots.length > 0) return slots.map((slot) => (slot.zones.length > 0 ? slot : { ...slot, zones }));
  return cameraDeviceId === ''
    ? []
    : [{ id: 'legacy', label: '', purpose: 'board', deviceId: cameraDeviceId, zones }];
}
