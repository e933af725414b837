/*
 * Shows the stream of the selected camera slot under an overlay for its zones, or says why there
 * is no picture. The stream and its problem come from `preview`, and the device list comes from
 * the store. The size reported by the video sets the ratio of the frame and is passed to the
 * overlay, so both follow the real picture.
 */
import { useState } from 'react';
import type { CameraSlot } from '#shared/camera/camera-profile';
import { Spinner } from '../../core/kit/notices/spinner';
import { styleVariables } from '../../core/kit/style-variables';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { CAMERA_PROBLEMS, NO_CAMERA } from '../devices/device-problems';
import type { CameraView } from '../devices/use-camera';
import { StreamVideo } from '../stream-video';
import { isUsable } from './device-options';
import type { Size, ZoneEditorStore } from './zones/zone-editor';
import { ZoneOverlay } from './zones/zone-overlay';
import './camera-preview.css';

/** Used until the video reports its size. */
const USUAL_FEED: Size = { width: 1280, height: 720 };

interface CameraPreviewProps {
  slot: CameraSlot | null;
  preview: CameraView;
  editor: ZoneEditorStore;
  /** Whether the device lists have been loaded. */
  isListed: boolean;
}

/** The camera's picture with its zones drawn on top. */
export function CameraPreview({ slot, preview, editor, isListed }: CameraPreviewProps) {
  const cameras = useMonitoringStore((store) => store.availableCameras);
  // Gives the frame a ratio before the first picture: 1280 / 720 is about 1.78. A later change of
  // the video's size replaces it.
  const [feed, setFeed] = useState(USUAL_FEED);
  const { stream, problem } = preview;

  // A problem with the chosen camera comes first. Without one, nothing is reported until the lists
  // have loaded or if at least one camera is usable. A list with only unusable entries counts as
  // refused access, and an empty one as no camera.
  function troubleWithCameras(): string | null {
    if (problem) return CAMERA_PROBLEMS[problem];
    if (!isListed || cameras.some(isUsable)) return null;
    return cameras.length > 0 ? CAMERA_PROBLEMS.refused : NO_CAMERA;
  }

  const trouble = troubleWithCameras();
  // This is already true while the camera is starting, which is when the spinner shows. The
  // mirroring is applied to the element around both video and overlay, so the zones turn with the
  // picture.
  const hasPicture = Boolean(slot?.deviceId) && !problem;
  return (
    <div className="qlmr-preview" style={styleVariables({ '--ratio': String(feed.width / feed.height) })}>
      {slot && (
        <div
          className="qlmr-preview__picture"
          style={{ scale: `${slot.mirrored ? -1 : 1} ${slot.flippedVertical ? -1 : 1}` }}
        >
          {hasPicture && !stream && (
            <div className="qlmr-preview__reason">
              <Spinner />
            </div>
          )}
          {hasPicture && (
            <StreamVideo
              stream={stream}
              onResize={({ currentTarget: { videoWidth: width, videoHeight: height } }) =>
                setFeed({ width, height })
              }
            />
          )}
          <ZoneOverlay editor={editor} slot={slot} feed={feed} />
        </div>
      )}
      {!hasPicture && (
        <div className="qlmr-preview__reason" role="status">
          {!slot && <p>Add a camera slot to begin</p>}
          {slot && !slot.deviceId && <p>Pick a camera on the right to start the preview</p>}
          {trouble && (
            <>
              <p>{trouble}</p>
              <button
                type="button"
                className="qlmr-btn"
                onClick={useMonitoringStore.getState().refreshCameras}
              >
                Try Again
              </button>
            </>
          )}
        </div>
      )}
    </div>
  );
}
