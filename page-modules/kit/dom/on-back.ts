import { type Answer, askedFirst } from './asked-first';

const asked = askedFirst(() => {
  // Page modules also run in browsers without the Navigation API.
  const { navigation }: { navigation?: Navigation } = window;
  navigation?.addEventListener('navigate', offer);
  return () => navigation?.removeEventListener('navigate', offer);
});

/**
 * Calls `answer` before Back or Forward leaves the screen, for example to close a dialog instead. Returns a function
 * that removes it.
 */
export function onBack(answer: Answer): () => void {
  return asked.add(answer);
}

/** True while a step that the player has already confirmed runs, so that it isn't held up again. */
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
