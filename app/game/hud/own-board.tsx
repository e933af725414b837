import { type ReactNode, useRef } from 'react';
import { useMonitoringStore } from '../../media/camera-profiles/monitoring-store';
import { CAMERA_PROBLEMS, NO_CAMERA } from '../../media/devices/device-problems';
import { useLocalMedia } from '../../media/peer/local-media';
import { useLocalStream } from '../../media/peer/use-local-stream';
import type { TableView } from '../room/table-view';
import { BoardVideoTile } from './board-video-tile';
import { LocalCameraMenu } from './local-camera-menu';

interface OwnBoardProps {
  view: TableView;
  label: ReactNode;
  face?: ReactNode;
  /** Only needed next to other players' boards that have the badge. */
  saysLive?: boolean;
  children?: ReactNode;
}

/** The player's own board as the others see it, or the reason why they don't. */
export function OwnBoard({ view, label, face, saysLive = false, children }: OwnBoardProps) {
  const panel = useRef<HTMLDivElement>(null);
  const stream = useLocalStream('board');
  const hasCamera = useMonitoringStore((store) => store.availableCameras.length > 0);
  const problem = useLocalMedia(({ board }) => board.problem);
  const isUnheard = useLocalMedia(({ audio }) => audio.problem !== null);
  const isFeedCut = useLocalMedia((media) => media.isFeedCut);
  const { isMuted, toggleMute } = view.media;

  function cover(hasStopped: boolean): ReactNode {
    if (problem) return <p>{hasCamera ? CAMERA_PROBLEMS[problem] : NO_CAMERA}</p>;
    return hasStopped && <p>No picture from your camera</p>;
  }

  return (
    <BoardVideoTile
      ref={panel}
      side="cyan"
      {...{ stream, label, face, saysLive, cover }}
      isConnected={stream !== null}
      transform={view.localTransform}
    >
      <div className="qlmr-board__notices" role="status">
        {/* With a `stream`, the problem is about a newly selected camera: the previous one is still being sent. */}
        {stream && problem && <p>{CAMERA_PROBLEMS[problem]}</p>}
        {isFeedCut && <p>The host has cut your feed: nobody sees it.</p>}
        {isUnheard && <p>Nobody hears you: your microphone doesn't work.</p>}
      </div>
      <LocalCameraMenu panel={panel} isMuted={isMuted} onToggleMute={toggleMute} />
      {children}
    </BoardVideoTile>
  );
}
