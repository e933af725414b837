/** Over anything but text, the browser's menu would offer to go back, to reload and to save the page. */
function isForText(target: EventTarget | null): boolean {
  const isEditable = target instanceof Element && target.matches(':read-write');
  return isEditable || String(getSelection()) !== '';
}

export function guardContextMenu(): void {
  const decide = (event: MouseEvent) => {
    if (!isForText(event.target)) event.preventDefault();
  };
  addEventListener('contextmenu', decide, { capture: true });
}
