import { useSyncExternalStore } from 'react';
import { handleEvents } from '../../../core/realtime/handle-events';
import { getSocket } from '../../../core/realtime/socket';

type ConnectionState = 'online' | 'connecting' | 'offline';

export const CONNECTION_LABELS: Readonly<Record<ConnectionState, string>> = {
  online: 'Online',
  connecting: 'Connecting',
  offline: 'Offline',
};

/** After the network is lost, the socket still counts as connected for a while. */
function connectionState(): ConnectionState {
  if (navigator.onLine === false) return 'offline';
  return getSocket().connected ? 'online' : 'connecting';
}

function subscribe(onChange: () => void): () => void {
  const stopHandling = handleEvents(getSocket(), { connect: onChange, disconnect: onChange });
  window.addEventListener('online', onChange);
  window.addEventListener('offline', onChange);
  return () => {
    stopHandling();
    window.removeEventListener('online', onChange);
    window.removeEventListener('offline', onChange);
  };
}

/** Only observes the connection and never opens it. */
export function useConnectionStatus(): ConnectionState {
  return useSyncExternalStore(subscribe, connectionState);
}
