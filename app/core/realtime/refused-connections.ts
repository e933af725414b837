import { listenerList } from '../async/listeners';

/** Told when the service lets the player into a connection no more, as after it has forgotten their session. */
export const refusedConnections = listenerList();
