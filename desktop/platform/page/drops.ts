const TAKES_DROPS = ':read-write, [type="file"]';

/** Refuses files dropped outside of a field for them. The browser would open them in a new window. */
export function guardDrops(): void {
  const refuse = (event: DragEvent) => {
    const isTaken = event.target instanceof Element && event.target.matches(TAKES_DROPS);
    if (event.defaultPrevented || isTaken) return;
    event.preventDefault();
    if (event.dataTransfer) event.dataTransfer.dropEffect = 'none';
  };
  addEventListener('dragover', refuse);
  addEventListener('drop', refuse);
}
