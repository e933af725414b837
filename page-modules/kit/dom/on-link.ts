import { type Answer, askedFirst } from './asked-first';

const asked = askedFirst(() => {
  document.addEventListener('click', offer, true);
  return () => document.removeEventListener('click', offer, true);
});

/** What holds something unsaved answers the links to other screens. The answered function ends that. */
export function onLink(answer: Answer): () => void {
  return asked.add(answer);
}

/** Leaves the screen otherwise than by a link, once nothing is lost by it. */
export function leaveScreen(leave: () => void): void {
  if (!asked.hold(leave)) leave();
}

/** Whether the player has said that they want to go, whatever is lost. */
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

/** Without the place on it. */
function screenOf({ hash }: { hash: string }): string | undefined {
  return hash.split('#')[1];
}
