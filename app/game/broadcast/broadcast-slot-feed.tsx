/*
 * Shows the video of one camera with a canvas over it on which the zones are outlined. The canvas
 * takes on the size of the video as soon as that is known, and each change of size, zones or
 * visibility draws the outlines again.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { CameraSlot } from '#shared/camera/camera-profile';
import { useCamera } from '../../media/devices/use-camera';
import { StreamVideo } from '../../media/stream-video';
import { composeVideoTransform } from '../../media/view/opponent-view';
import { drawZoneOutlines } from './draw-zone-outlines';

interface BroadcastSlotFeedProps {
  slot: CameraSlot;
  areZonesShown: boolean;
}

/**
 * The picture asked of the camera, and also the canvas size until the video reports its own.
 */
const FEED = { width: 1280, height: 720 };
const feedPicture = () => FEED;

/** The picture of one camera; empty while the camera can't be opened. */
export function BroadcastSlotFeed({ slot, areZonesShown }: BroadcastSlotFeedProps) {
  const { stream } = useCamera(slot.deviceId, feedPicture);
  const [{ width, height }, setSize] = useState(FEED);
  const canvas = useRef<HTMLCanvasElement>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: resizing a canvas clears it, so it must be drawn again.
  useLayoutEffect(() => {
    // Hiding the zones still calls the drawing function: with an empty list it just clears the
    // canvas. As a layout effect this runs after React has set the new canvas size but before the
    // browser paints.
    if (canvas.current) drawZoneOutlines(canvas.current, areZonesShown ? slot.zones : []);
  }, [slot.zones, areZonesShown, width, height]);

  // The transform is on the wrapper, so video and outlines are mirrored together and the zones
  // stay on the spots they mark.
  return (
    <div className="qlmr-broadcast__feed" style={{ transform: composeVideoTransform(slot) }}>
      <StreamVideo
        stream={stream}
        onResize={({ currentTarget: { videoWidth, videoHeight } }) =>
          setSize({ width: videoWidth, height: videoHeight })
        }
      />
      <canvas ref={canvas} width={width} height={height} />
    </div>
  );
}
