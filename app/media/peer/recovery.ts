/** How often a lost connection is looked for before it is given up. */
export const MAX_ICE_RESTARTS = 3;
const DISCONNECTED_GRACE_MS = 5000;

const restartDelayMs = (restarts: number) => 1500 * 2 ** restarts;

/** What the browser calls it, and what we do about it. */
export type PeerConnectionState = RTCPeerConnectionState | `reconnecting:${number}` | 'reconnect_failed';

interface RecoveryOptions {
  /** Looks for a new way to the other side. */
  restart(): void;
  onState(state: PeerConnectionState): void;
  onLost(): void;
}

/** Brings a connection back whose way to the other side is lost. Answers the function that gives it up. */
export function keepConnected(connection: RTCPeerConnection, options: RecoveryOptions): () => void {
  const { restart, onState, onLost } = options;
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let restarts = 0;

  function later(ms: number, task: () => void): void {
    const timer = setTimeout(() => {
      timers.delete(timer);
      task();
    }, ms);
    timers.add(timer);
  }

  function recoverFromFailure(): void {
    if (restarts < MAX_ICE_RESTARTS) {
      restarts += 1;
      onState(`reconnecting:${restarts}`);
      later(restartDelayMs(restarts), restart);
    } else {
      console.warn('[WebRTC] Max reconnect attempts reached');
      onState('reconnect_failed');
      onLost();
    }
  }

  connection.onconnectionstatechange = () => {
    const { connectionState } = connection;
    onState(connectionState);
    if (connectionState === 'connected') restarts = 0;
    if (connectionState === 'failed') recoverFromFailure();
    if (connectionState !== 'disconnected') return;
    later(DISCONNECTED_GRACE_MS, () => {
      if (connection.connectionState !== 'disconnected') return;
      console.warn('[WebRTC] Still disconnected after 5s — restarting ICE');
      restart();
    });
  };

  return () => {
    for (const timer of timers) clearTimeout(timer);
  };
}
