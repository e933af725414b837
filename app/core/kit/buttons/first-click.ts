/**
 * For a button that does something once however fast it is clicked, and may then stand for something else while it
 * still says the same. What has come in another button's place is seen to by `ignoreStrayPresses`.
 */
export function onFirstClick(act: () => void) {
  return ({ detail }: { detail: number }): void => {
    if (detail < 2) act();
  };
}
