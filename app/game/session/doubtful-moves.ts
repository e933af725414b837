import type { GameSocket } from '../../core/realtime/game-socket';

/** What the room answers to nobody, or to the other players only. */
const UNANSWERED: ReadonlySet<string> = new Set([
  'game:join',
  'game:ping',
  'game:camera_settings',
  'game:capture_receipt',
  'game:trigger_animation',
]);

type Connection = Pick<GameSocket, 'on' | 'off' | 'onAny' | 'offAny' | 'onAnyOutgoing' | 'offAnyOutgoing'>;

/**
 * Calls back when the connection is lost before the room has answered a move. A dead line is noticed late, and nobody
 * can tell then whether the move has counted: said again it might count twice, so the player has to look.
 */
export function onDoubtfulMove(connection: Connection, tell: () => void): () => void {
  let isOnItsWay = false;
  const said = (event: string) => {
    if (event.startsWith('game:') && !UNANSWERED.has(event)) isOnItsWay = true;
  };
  const heard = () => {
    isOnItsWay = false;
  };
  const lost = () => {
    if (isOnItsWay) tell();
    isOnItsWay = false;
  };
  connection.onAnyOutgoing(said);
  connection.onAny(heard);
  connection.on('disconnect', lost);
  return () => {
    connection.offAnyOutgoing(said);
    connection.offAny(heard);
    connection.off('disconnect', lost);
  };
}
