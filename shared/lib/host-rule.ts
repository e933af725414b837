/** A function that calls the host's version of a rule, looked up at each call, or `without` if the host has none. */
export function hostRule<Rule extends (...args: never[]) => unknown>(
  find: () => Rule | undefined,
  without: Rule,
): Rule {
  return ((...args) => {
    const installed = find();
    return (typeof installed === 'function' ? installed : without)(...args);
  }) as Rule;
}
