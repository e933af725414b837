import { useEffect, useEffectEvent, useState } from 'react';
import { startCapture } from './start-capture';

/** What the camera sees, for as long as the component is there; null while it sees nothing. */
export function useCameraStream(
  deviceId: string,
  constraintsOf: (deviceId: string) => MediaTrackConstraints,
): MediaStream | null {
  const [stream, setStream] = useState<MediaStream | null>(null);
  const describe = useEffectEvent(constraintsOf);
  useEffect(() => {
    const close = startCapture({
      constraints: { video: describe(deviceId), audio: false },
      onStart: setStream,
      onFailure: () => {},
    });
    return () => {
      close();
      setStream(null);
    };
  }, [deviceId]);
  return stream;
}
