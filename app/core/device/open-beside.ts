/** Opens a path of the client in a window of its own, while this one goes on with a match. */
export function openBeside(path: string): void {
  window.open(`${location.href.replace(/#.*/, '')}#${path}`, '_blank', 'width=900,height=700');
}
