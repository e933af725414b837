import { isBroadcastWindow } from '../../media/broadcast/broadcast-window';

/** Not the broadcast, and none that a page has opened: those have a name. */
export function isMainWindow(): boolean {
  return window.name === '' && !isBroadcastWindow();
}
