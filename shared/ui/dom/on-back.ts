/** Answers whether the step was meant for what is open here; then the window stays where it is. `goOn` takes it after all. */
type AnswerBack = (goOn: () => void) => boolean;

/** The latest first. */
const answers: AnswerBack[] = [];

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
  if (answers.some((answer) => answer(goOn))) event.preventDefault();
}

/** What is open answers Back, and Forward, before the screen is left. The answered function ends that. */
export function onBack(answer: AnswerBack): () => void {
  // Page modules are drawn by browsers that don't know it, too.
  const { navigation }: { navigation?: Navigation } = window;
  if (answers.length === 0) navigation?.addEventListener('navigate', offer);
  answers.unshift(answer);
  return () => {
    answers.splice(answers.indexOf(answer), 1);
    if (answers.length === 0) navigation?.removeEventListener('navigate', offer);
  };
}
