/** Opens a route in a new window, so that the match in this one isn't interrupted. */
export function openBeside(path: string): void {
  window.open(`${location.href.replace(/#.*/, '')}#${path}`, '_blank', 'width=900,height=700');
}
