import { type ReactNode, useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import { StreamVideo } from '../../media/stream-video';
import './face-cam-tile.css';

interface FaceCamTileProps {
  stream: MediaStream | null;
  isMirrored?: boolean;
  /** The placeholder while the camera has no picture. */
  children: ReactNode;
}

/** A player's face camera, or a placeholder. */
export function FaceCamTile({ stream, isMirrored, children }: FaceCamTileProps) {
  const [isLive, setLive] = useState(false);
  return (
    <span className="qlmr-face">
      <StreamVideo
        stream={stream}
        className={classNames(!isLive && 'is-waiting', isMirrored && 'is-mirrored')}
        onMotion={setLive}
      />
      {!isLive && children}
    </span>
  );
}
