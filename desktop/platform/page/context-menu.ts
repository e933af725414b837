/** The browser's menu is only useful for text. Elsewhere it would offer to go back, to reload or to save the page. */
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
