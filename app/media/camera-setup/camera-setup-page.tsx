/*
 * Builds the setup screen around one active board camera. The store's active slot id picks a slot,
 * the slot's device opens a preview stream, and that stream's first video track feeds the image
 * controls, so the sliders act on the picture being shown. The preview and the quick controls
 * share one zone editor store, which is created here and outlives tab changes. The tab decides
 * which settings panel is mounted, while the preview stays in place. The layout guide covers the
 * page by hiding it, not by unmounting it, so the page keeps its state meanwhile.
 */
import { useEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { boardCameraSlots } from '#shared/camera/camera-profile';
import { CAMERA_RESOLUTIONS } from '#shared/camera/camera-resolutions';
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { Tabs } from '../../core/kit/choices/tabs';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { previewPicture } from '../camera-profiles/pictures';
import { useCamera } from '../devices/use-camera';
import { AudioSettings } from './audio-settings';
import { CameraLayoutGuide } from './camera-layout-guide';
import { CameraPreview } from './camera-preview';
import { CameraSettings } from './camera-settings';
import { openCameraSetup } from './open-camera-setup';
import { QuickControls } from './quick-controls';
import { SetupBanner } from './setup-banner';
import { SetupPanel } from './setup-panel';
import { SetupProfile } from './setup-profile';
import { SetupTips } from './setup-tips';
import { useImageControls } from './use-image-controls';
import { createZoneEditor } from './zones/zone-editor';
import { ZoneList } from './zones/zone-list';
import './camera-setup-page.css';

export function CameraSetupPage() {
  const { cameras, cameraQuality } = useMonitoringStore((store) => store.profile);
  const activeSlotId = useMonitoringStore((store) => store.activeCameraSlotId);
  const [tab, setTab] = useState<'camera' | 'audio' | 'zones'>('camera');
  // False until the store's list of available cameras is first replaced after mounting. It never
  // goes back to false while the page is open.
  const [isListed, setListed] = useState(false);
  const [isGuideShown, setGuideShown] = useState(false);
  // The button that opened the layout guide. It is null until the guide has been opened once.
  const guideOpener = useRef<HTMLElement>(null);
  // The function itself is passed, not its result, so React keeps one store for the life of the
  // page. Calling it in the render body would make a new store each time and lose the editor's
  // state.
  const [editor] = useState(createZoneEditor);

  const { state } = useLocation();
  // Navigation state is untyped and is null when the page is opened directly, so it is checked
  // before `returnTo` is read. The empty string means that there is no lobby to go back to.
  const returnTo = isRecord(state) ? textOf(state.returnTo) : '';
  const boards = boardCameraSlots(cameras);
  // Null if no board camera has the active id, for example because there are no board cameras yet.
  // The components below accept a null slot.
  const slot = boards.find(({ id }) => id === activeSlotId) ?? null;
  // Hooks can't be called conditionally, so a missing slot or device is passed as an empty id.
  const preview = useCamera(slot?.deviceId ?? '', previewPicture);
  const controls = useImageControls(preview.stream?.getVideoTracks()[0]);

  // The arrow function hands the stop function of `openCameraSetup` to React, which calls it on
  // unmount. With no dependencies, the device lists are requested once per mount and not on each
  // render.
  useEffect(() => openCameraSetup(() => setListed(true)), []);
  const firstSlotId = boards[0]?.id;
  // Selects the first board camera if the active id matches none. It leaves a valid choice alone
  // and does nothing without board cameras. Depending on the id, a plain string, keeps the effect
  // from running just because the list is a new array.
  useEffect(() => {
    if (!slot && firstSlotId) useMonitoringStore.getState().setActiveCameraSlot(firstSlotId);
  }, [slot, firstSlotId]);

  // Gives the focus back after the guide closes. This has to wait for an effect, because a button
  // inside a hidden page can't take the focus, and `hidden` is removed only when the render is
  // committed. On the first run the ref is still null, so nothing is focused.
  useEffect(() => {
    if (!isGuideShown) guideOpener.current?.focus();
  }, [isGuideShown]);

  // Counts the zones of all camera slots, not just those of the active one: slots with 3 and 1
  // zones give "Table Zones (4)". At zero the label has no number.
  const zoneCount = cameras.flatMap(({ zones }) => zones).length;
  // These are the profile's settings, not measurements of the running stream.
  const { width, height } = CAMERA_RESOLUTIONS[cameraQuality.resolution];
  return (
    <>
      {isGuideShown && <CameraLayoutGuide slots={boards} onClose={() => setGuideShown(false)} />}
      <div className="qlmr-page" data-pillar="arena" hidden={isGuideShown}>
        <SetupBanner returnTo={returnTo} />
        <div>
          <Tabs
            name="camera-setup"
            label="Camera and audio setup"
            tabs={[
              { value: 'camera', label: 'Camera' },
              { value: 'audio', label: 'Audio' },
              { value: 'zones', label: zoneCount ? `Table Zones (${zoneCount})` : 'Table Zones' },
            ]}
            value={tab}
            onChange={setTab}
          >
            <div className="qlmr-camera-page" data-tab={tab}>
              <div className="qlmr-camera-page__column">
                <SetupPanel
                  icon="camera"
                  title="Camera Preview"
                  padding="none"
                  actions={
                    slot?.deviceId &&
                    !preview.problem && (
                      <>
                        <span className="qlmr-camera-page__live">LIVE</span>
                        <span className="qlmr-field__hint">
                          {width} × {height} · {cameraQuality.frameRate} fps
                        </span>
                      </>
                    )
                  }
                >
                  <CameraPreview {...{ slot, preview, editor, isListed }} />
                </SetupPanel>
                <SetupPanel icon="sliders" title="Quick Controls">
                  <QuickControls
                    {...{ slot, editor }}
                    hasZoneTools={tab === 'zones'}
                    onPrintGuide={(button) => {
                      guideOpener.current = button;
                      setGuideShown(true);
                    }}
                  />
                </SetupPanel>
              </div>
              <div className="qlmr-camera-page__column">
                <SetupPanel icon="star" title="Setup Profile">
                  <SetupProfile />
                </SetupPanel>
                {tab === 'camera' && (
                  <SetupPanel icon="camera" title="Camera Settings" className="qlmr-camera-page__settings">
                    <CameraSettings slot={slot} controls={controls} />
                  </SetupPanel>
                )}
                {tab === 'audio' && (
                  <SetupPanel icon="microphone" title="Audio Settings" className="qlmr-camera-page__settings">
                    <AudioSettings />
                  </SetupPanel>
                )}
                {tab === 'zones' && (
                  <SetupPanel icon="grid" title="Table Zones" className="qlmr-camera-page__settings">
                    <ZoneList slot={slot} />
                  </SetupPanel>
                )}
                <SetupPanel icon="bulb" title="Setup Tips">
                  <SetupTips />
                </SetupPanel>
              </div>
            </div>
          </Tabs>
        </div>
      </div>
    </>
  );
}
