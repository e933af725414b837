import { type Answer, askedFirst } from './asked-first';

const asked = askedFirst(() => {
  // Page modules are drawn by browsers that don't know it, too.
  const { navigation }: { navigation?: Navigation } = window;
  navigation?.addEventListener('navigate', offer);
  return () => navigation?.removeEventListener('navigate', offer);
});

/** What is open answers Back, and Forward, before the screen is left. The answered function ends that. */
export function onBack(answer: Answer): () => void {
  return asked.add(answer);
}

/** Whether the player has said that they want to go, whatever is open. */
let isDecided = false;

function offer(event: NavigateEvent): void {
  if (event.navigationType !== 'traverse') return;
  const wasDecided = isDecided;
  isDecided = false;
  if (wasDecided || !event.cancelable) return;
  const steps = event.destination.index - (navigation.currentEntry?.index ?? 0);
  const goOn = () => {
    isDecided = true;
    history.go(steps);
  };
  if (asked.hold(goOn)) event.preventDefault();
}
