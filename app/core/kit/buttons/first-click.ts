/**
 * A click handler that ignores the second click of a double click. For buttons whose action changes while their label
 * stays the same. `ignoreStrayPresses` handles the case that another button has taken the place of the first.
 */
export function onFirstClick(act: () => void) {
  return ({ detail }: { detail: number }): void => {
    if (detail < 2) act();
  };
}
