/*
 * Turns the browser's network flag and the socket's state into one of three words that a component
 * can render. The subscription only signals that something changed. React then calls
 * connectionState again and redraws if the word differs.
 */
import { useSyncExternalStore } from 'react';
import { getSocket } from '../../realtime/socket';

type ConnectionState = 'online' | 'connecting' | 'offline';

export const CONNECTION_LABELS: Readonly<Record<ConnectionState, string>> = {
  online: 'Online',
  connecting: 'Connecting',
  offline: 'Offline',
};

/** Without a network the connection may still believe that it is there. */
function connectionState(): ConnectionState {
  if (navigator.onLine === false) return 'offline';
  // A socket that has dropped while the browser still reports a network counts as connecting, not
  // as offline.
  return getSocket().connected ? 'online' : 'connecting';
}

function subscribe(onChange: () => void): () => void {
  const socket = getSocket();
  socket.on('connect', onChange);
  socket.on('disconnect', onChange);
  window.addEventListener('online', onChange);
  window.addEventListener('offline', onChange);
  return () => {
    socket.off('connect', onChange);
    socket.off('disconnect', onChange);
    window.removeEventListener('online', onChange);
    window.removeEventListener('offline', onChange);
  };
}

/** Only watches: whoever needs the connection opens it. */
export function useConnectionStatus(): ConnectionState {
  return useSyncExternalStore(subscribe, connectionState);
}
