/**
 * Private state of one part of a page, stored per owner (the record that the part's handlers get) in a `WeakMap`.
 * `fresh` creates it at the first access:
 *
 *     const search = kept((desk: Desk) => ({ words: '', filter: 'all' }));
 *     search(desk).words = value;
 */
export function kept<Owner extends object, State extends object>(
  fresh: (owner: Owner) => State,
): (owner: Owner) => State {
  const states = new WeakMap<Owner, State>();
  return (owner) => {
    const state = states.get(owner) ?? fresh(owner);
    states.set(owner, state);
    return state;
  };
}
