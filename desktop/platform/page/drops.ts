const TAKES_DROPS = ':read-write, [type="file"]';

/** What is dropped where nothing takes it, the browser would open in a window of its own. */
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
