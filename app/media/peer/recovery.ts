/** How many attempts to bring a lost connection back are counted before it is called lost. */
export const MAX_ICE_RESTARTS = 3;
const DISCONNECTED_GRACE_MS = 5000;

const restartDelayMs = (restarts: number) => 1500 * 2 ** restarts;

/** What the browser calls it, and what we do about it. */
export type PeerConnectionState = RTCPeerConnectionState | `reconnecting:${number}` | 'reconnect_failed';

interface RecoveryOptions {
  /** Looks for a new way to the other side after this time, unless the connection stands by then. */
  seekIn(ms: number): void;
  onState(state: PeerConnectionState): void;
  onLost(): void;
}

/** Decides when a connection that was lost is to be sought, and reports how it stands. */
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
