import { type ReactNode, type Ref, useState } from 'react';
import { classNames } from '#shared/lib/class-names';
import { StreamVideo } from '../../media/stream-video';
import './board-video-tile.css';

interface BoardVideoTileProps {
  ref?: Ref<HTMLDivElement>;
  side: 'cyan' | 'magenta' | 'green';
  stream: MediaStream | null;
  transform?: string;
  label: ReactNode;
  isConnected: boolean;
  /** Whether to show the "live" badge while connected. */
  saysLive?: boolean;
  /** Returns the notice to show while there is no picture. `hasStopped`: there was a picture before. */
  cover: (hasStopped: boolean) => ReactNode;
  face?: ReactNode;
  /** Overlays on top of the picture. */
  children?: ReactNode;
}

/** The board camera of one player, or a notice while there is no picture. */
export function BoardVideoTile(props: BoardVideoTileProps) {
  const { ref, side, stream, transform, label, isConnected, saysLive = true, cover, face, children } = props;
  const [isMoving, setMoving] = useState<boolean | null>(null);
  const hasStopped = isMoving === false;
  return (
    <div ref={ref} className={classNames('qlmr-board', `is-${side}`)}>
      <StreamVideo
        stream={stream}
        style={{ transform }}
        onMotion={(moves) => setMoving((before) => moves || (before === null ? null : false))}
      />
      {isConnected && !hasStopped ? (
        saysLive && <span className="qlmr-board__live">LIVE</span>
      ) : (
        <div className="qlmr-board__wait" role="status">
          {cover(hasStopped)}
        </div>
      )}
      {face && <div className="qlmr-board__face">{face}</div>}
      {label && <span className="qlmr-board__name">{label}</span>}
      {children}
    </div>
  );
}
