// biome-ignore lint/style/noRestrictedImports: this is one of the two ways.
import { create, type StoreApi, type UseBoundStore } from 'zustand';
import { onSessionTokenChange, sessionSignal } from './session';

type SetState<State> = (changes: Partial<State> | ((state: State) => Partial<State>)) => void;

/** `ended` is aborted with the session, for what has to be undone or answered then. */
type MakeState<State> = (set: SetState<State>, get: () => State, ended: AbortSignal) => State;

/**
 * A store that holds something of the signed-in player's. Its state is made anew for each session, with the
 * variables beside it. Actions of an earlier session that are still running go on with the state that it left, so
 * they neither see the next player's nor change it: take actions from `getState()` when you call them.
 */
export function createPlayerStore<State extends object>(
  makeState: MakeState<State>,
): UseBoundStore<StoreApi<State>> {
  function stateOfSession(): State {
    const ended = sessionSignal();
    let left: State | null = null;
    ended.addEventListener('abort', () => {
      left = store.getState();
    });
    const set: SetState<State> = (changes) => {
      if (!left) store.setState(changes);
    };
    return makeState(set, () => left ?? store.getState(), ended);
  }

  const store = create<State>()(stateOfSession);
  onSessionTokenChange(() => store.setState(stateOfSession(), true));
  return store;
}
