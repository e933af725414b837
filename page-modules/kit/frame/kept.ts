/**
 * What a part of a page keeps for itself. It is made when it is first asked for, and goes with its owner, the record
 * that the part's handlers are given:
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
