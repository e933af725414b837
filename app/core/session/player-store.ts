// biome-ignore lint/style/noRestrictedImports: stores are only made here and by `createDeviceStore`.
import { create, type StoreApi, type UseBoundStore } from 'zustand';
import { onSessionTokenChange, sessionSignal } from './session';

type SetState<State> = (changes: Partial<State> | ((state: State) => Partial<State>)) => void;

/** `ended` is aborted when the session ends, to clean up or to save something. */
type MakeState<State> = (set: SetState<State>, get: () => State, ended: AbortSignal) => State;

/**
 * A store for data of the signed-in player. Each session gets a new state, made by calling `makeState` again, so
 * variables in it are new, too. Actions that are still running when the session ends keep working on the old state and
 * can't read or change the next player's. Therefore get the actions from `getState()` each time you call them.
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
