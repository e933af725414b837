import { type Answer, askedFirst } from './asked-first';

const asked = askedFirst(() => {
  document.addEventListener('click', offer, true);
  return () => document.removeEventListener('click', offer, true);
});

/**
 * Calls `answer` before a link to another screen is followed, to protect unsaved input. Returns a function that removes
 * it.
 */
export function onLink(answer: Answer): () => void {
  return asked.add(answer);
}

/** Leaves the screen by other means than a link. `onLink` handlers can hold it up, too. */
export function leaveScreen(leave: () => void): void {
  if (!asked.hold(leave)) leave();
}

/** True while a link that the player has already confirmed is clicked, so that it isn't held up again. */
let isDecided = false;

function offer(event: MouseEvent): void {
  const opensElsewhere = event.ctrlKey || event.metaKey || event.shiftKey || event.altKey;
  const link = event.target instanceof Element && event.target.closest<HTMLAnchorElement>('a[href^="#/"]');
  if (isDecided || opensElsewhere || !link || screenOf(link) === screenOf(location)) return;
  const follow = () => {
    isDecided = true;
    link.click();
    isDecided = false;
  };
  if (!asked.hold(follow)) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** The route in the hash, without the anchor behind a second "#". */
function screenOf({ hash }: { hash: string }): string | undefined {
  return hash.split('#')[1];
}
