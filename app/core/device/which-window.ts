/** Whether this page is what viewers of a stream see. */
export function isBroadcastWindow(): boolean {
  return location.hash.startsWith('#/broadcast');
}

/** Not the broadcast, and none that a page has opened: those have a name. */
export function isMainWindow(): boolean {
  return window.name === '' && !isBroadcastWindow();
}
