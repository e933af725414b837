/** After this many failed ICE restarts the state is "reconnect_failed". */
export const MAX_ICE_RESTARTS = 3;
const DISCONNECTED_GRACE_MS = 5000;

const restartDelayMs = (restarts: number) => 1500 * 2 ** restarts;

/** The browser's states, and ours for attempts to reconnect. */
export type PeerConnectionState = RTCPeerConnectionState | `reconnecting:${number}` | 'reconnect_failed';

interface RecoveryOptions {
  /** Schedules an ICE restart, which is skipped if the connection is intact by then. */
  seekIn(ms: number): void;
  onState(state: PeerConnectionState): void;
  onLost(): void;
}

/** Schedules ICE restarts after the connection was lost, and reports its state. */
export function keepConnected(
  connection: RTCPeerConnection,
  { seekIn, onState, onLost }: RecoveryOptions,
): void {
  let restarts = 0;

  connection.onconnectionstatechange = () => {
    const { connectionState } = connection;
    onState(connectionState);
    if (connectionState === 'connected') restarts = 0;
    if (connectionState === 'disconnected') seekIn(DISCONNECTED_GRACE_MS);
    if (connectionState !== 'failed') return;
    if (restarts < MAX_ICE_RESTARTS) {
      restarts += 1;
      onState(`reconnecting:${restarts}`);
      seekIn(restartDelayMs(restarts));
    } else {
      console.warn('[WebRTC] Max reconnect attempts reached');
      onState('reconnect_failed');
      onLost();
    }
  };
}
