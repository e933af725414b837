/** Returns true to keep the player on the screen. Calling `goOn` later leaves it after all. */
export type Answer = (goOn: () => void) => boolean;

/**
 * Handlers that can stop the player from leaving. `listen` is called when the first one is added and returns its
 * clean-up.
 */
export function askedFirst(listen: () => () => void) {
  /** Latest first. */
  const answers: Answer[] = [];
  let stopListening = () => {};
  return {
    /** Returns a function that removes the handler. */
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
