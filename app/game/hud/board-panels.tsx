import { useRef } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { StreamVideo } from '../../media/stream-video';
import { PingOverlay } from '../overlays/ping-overlay';
import { TimerOverlay } from '../overlays/timer-overlay';
import type { TableView } from '../room/table-view';
import { useGameStore } from '../session/game-store';
import { LocalCameraMenu } from './local-camera-menu';
import { OpponentViewControls } from './opponent-view-controls';
import { OpponentVoice } from './opponent-voice';
import './board-panels.css';

interface OpponentBoardProps {
  view: TableView;
  opponent: GamePlayer | null;
}

/** The opponent's table, and their voice. */
export function OpponentBoard({ view, opponent }: OpponentBoardProps) {
  const panel = useRef<HTMLDivElement>(null);
  const { media } = view;
  return (
    <div ref={panel} className="qlmr-board">
      <StreamVideo stream={media.remote} style={{ transform: view.remoteTransform }} />
      <OpponentVoice voice={media.voice} />
      {!media.isPeerConnected && (
        <div className="qlmr-board__wait" role="status">
          <p>{waitingFor(media.link, opponent?.displayName)}</p>
          {media.link === 'failed' && (
            <button type="button" className="qlmr-btn" onClick={() => location.reload()}>
              Retry Connection
            </button>
          )}
        </div>
      )}
      {opponent && <span className="qlmr-board__name">{opponent.displayName}</span>}
      {media.isPeerConnected && <span className="qlmr-board__live">LIVE</span>}
      <OpponentViewControls view={view.opponentView} onToggle={view.toggleOpponentView} panel={panel} />
    </div>
  );
}

function waitingFor(link: TableView['media']['link'], opponent: string | undefined): string {
  if (link === 'failed') return 'Connection Lost';
  if (link === 'reconnecting') return 'Reconnecting...';
  return opponent ? `Connecting to ${opponent}...` : 'Waiting for opponent...';
}

/** The player's own table, with what is asked of them. */
export function OwnBoard({ view, name }: { view: TableView; name: string }) {
  const panel = useRef<HTMLDivElement>(null);
  const timerState = useGameStore((store) => store.timerState);
  const incomingPing = useGameStore((store) => store.incomingPing);
  const myPlayerId = useGameStore((store) => store.myPlayerId);
  const { stopTimer } = useGameStore.getState();
  const { media } = view;
  const isTargetingMe = timerState?.targetId === myPlayerId;
  const mayStop = isTargetingMe || timerState?.startedBy === myPlayerId;
  return (
    <div ref={panel} className="qlmr-board">
      <StreamVideo stream={media.local} style={{ transform: view.localTransform }} />
      <span className="qlmr-board__name">{name}</span>
      <LocalCameraMenu panel={panel} isMuted={media.isMuted} onToggleMute={media.toggleMute} />
      {timerState && (
        <TimerOverlay {...{ timerState, isTargetingMe }} onStop={mayStop ? stopTimer : undefined} />
      )}
      {incomingPing && incomingPing.from !== myPlayerId && <PingOverlay ping={incomingPing} />}
    </div>
  );
}
