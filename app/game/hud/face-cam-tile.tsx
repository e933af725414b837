import { type ReactNode, useEffect, useRef, useState } from 'react';
import { classNames } from '../../core/kit/class-names';
import { watchPictures } from '../../media/view/video-liveness';
import './face-cam-tile.css';

interface FaceCamTileProps {
  stream: MediaStream | null;
  isMirrored?: boolean;
  /** Shown while the camera shows nothing. */
  children: ReactNode;
}

/** A player's face, or what stands for it. */
export function FaceCamTile({ stream, isMirrored, children }: FaceCamTileProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [isLive, setLive] = useState(false);
  useEffect(() => {
    const element = video.current;
    const track = stream?.getVideoTracks()[0];
    if (!element || !track) return;
    element.srcObject = stream;
    const end = watchPictures(element, track, setLive);
    return () => {
      end();
      setLive(false);
    };
  }, [stream]);
  return (
    <span className="qlmr-face">
      {stream && (
        <video
          ref={video}
          className={classNames(!isLive && 'is-waiting', isMirrored && 'is-mirrored')}
          muted
          autoPlay
          playsInline
        />
      )}
      {!isLive && children}
    </span>
  );
}
