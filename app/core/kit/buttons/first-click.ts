/** Leaves out the second click of a double click, which would land on whatever came in the place of the first. */
export function onFirstClick(act: () => void) {
  return ({ detail }: { detail: number }): void => {
    if (detail < 2) act();
  };
}
