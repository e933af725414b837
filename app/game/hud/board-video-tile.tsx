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
  /** Whether it says so while it is connected. */
  saysLive?: boolean;
  /** Says why there is no picture, which may have been there until now. */
  cover: (hasStopped: boolean) => ReactNode;
  face?: ReactNode;
  /** What lies above the picture. */
  children?: ReactNode;
}

/** The picture of one player's table, or why there is none. */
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
