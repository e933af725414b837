import { useEffect, useEffectEvent, useRef, type VideoHTMLAttributes } from 'react';
import { watchVideoLiveness } from './view/video-liveness';

interface StreamVideoProps extends VideoHTMLAttributes<HTMLVideoElement> {
  stream: MediaStream | null;
  /** Called when the video starts or stops showing new frames. A camera that is on may still deliver none. */
  onMotion?: (isMoving: boolean) => void;
}

/** A muted video element for a stream. */
export function StreamVideo({ stream, onMotion, ...rest }: StreamVideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  const report = useEffectEvent((isMoving: boolean) => onMotion?.(isMoving));
  useEffect(() => {
    const element = video.current;
    if (!element) return;
    element.srcObject = stream;
    const track = stream?.getVideoTracks()[0];
    if (track) return watchVideoLiveness(element, track, report);
    report(false);
  }, [stream]);
  return <video ref={video} muted autoPlay playsInline {...rest} />;
}
