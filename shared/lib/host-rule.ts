/** A rule as the page's host has it, looked up at each use, with what holds where the host has none. */
export function hostRule<Rule extends (...args: never[]) => unknown>(
  find: () => Rule | undefined,
  without: Rule,
): Rule {
  return ((...args) => {
    const installed = find();
    return (typeof installed === 'function' ? installed : without)(...args);
  }) as Rule;
}
