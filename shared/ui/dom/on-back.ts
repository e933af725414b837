/** Answers whether the step was meant for what is open here; then the window stays where it is. `goOn` takes it after all. */
type AnswerBack = (goOn: () => void) => boolean;

/** The latest first. */
const answers: AnswerBack[] = [];

function offer(event: NavigateEvent): void {
  if (event.navigationType !== 'traverse' || !event.cancelable) return;
  const steps = event.destination.index - (navigation.currentEntry?.index ?? 0);
  if (answers.some((answer) => answer(() => history.go(steps)))) event.preventDefault();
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
