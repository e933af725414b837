import { useEffect, useEffectEvent, useRef, type VideoHTMLAttributes } from 'react';
import { watchVideoLiveness } from './view/video-liveness';

interface StreamVideoProps extends VideoHTMLAttributes<HTMLVideoElement> {
  stream: MediaStream | null;
  /** Hears whether the picture moves, which it may not though the camera is on. */
  onMotion?: (isMoving: boolean) => void;
}

/** The picture of a stream without its sound. */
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
