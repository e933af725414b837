/** Answers whether something would be lost. Then the screen stays until `goOn` is called. */
type AnswerLink = (goOn: () => void) => boolean;

/** The latest first. */
const answers: AnswerLink[] = [];

/** What holds something unsaved answers the links to other screens. The answered function ends that. */
export function onLink(answer: AnswerLink): () => void {
  if (answers.length === 0) document.addEventListener('click', offer, true);
  answers.unshift(answer);
  return () => {
    answers.splice(answers.indexOf(answer), 1);
    if (answers.length === 0) document.removeEventListener('click', offer, true);
  };
}

/** Leaves the screen otherwise than by a link, once nothing is lost by it. */
export function leaveScreen(leave: () => void): void {
  if (!answers.some((answer) => answer(leave))) leave();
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
  if (!answers.some((answer) => answer(follow))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** Without the place on it. */
function screenOf({ hash }: { hash: string }): string | undefined {
  return hash.split('#')[1];
}
