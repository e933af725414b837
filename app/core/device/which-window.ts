/** Whether this is the window that viewers of a stream see. */
export function isBroadcastWindow(): boolean {
  return location.hash.startsWith('#/broadcast');
}

/** Windows that a page has opened have a name; the main window has none. */
export function isMainWindow(): boolean {
  return window.name === '' && !isBroadcastWindow();
}
