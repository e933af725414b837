/** Answers whether something holds the player here. Then they stay until `goOn` is called, which takes them there after all. */
export type Answer = (goOn: () => void) => boolean;

/** Those who are asked before the player goes. `listen` is called while there are any, and answers what ends it. */
export function askedFirst(listen: () => () => void) {
  /** The latest first. */
  const answers: Answer[] = [];
  let stopListening = () => {};
  return {
    /** The answered function ends that. */
    add(answer: Answer): () => void {
      if (answers.length === 0) stopListening = listen();
      answers.unshift(answer);
      return () => {
        answers.splice(answers.indexOf(answer), 1);
        if (answers.length === 0) stopListening();
      };
    },
    hold: (goOn: () => void) => answers.some((answer) => answer(goOn)),
  };
}
