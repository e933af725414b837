/*
 * Checks that `createPlayerStore` separates two players who sign in one after the other. Ada
 * leaves an action running when Bea's session begins, and the test looks at what each of them can
 * still see.
 */
import { expect, test, vi } from 'vitest';
import { createPlayerStore } from './player-store';
import { beginSession } from './session';

interface Notes {
  notes: readonly string[];
  write(note: string): void;
  writeLater(note: string, answer: Promise<void>): Promise<void>;
}

const signIn = (name: string) => beginSession({ token: name, playerId: name, remember: false });

test('neither the state nor running actions of a player affect the next one', async () => {
  const onEnd = vi.fn();
  const { getState } = createPlayerStore<Notes>((set, get, ended) => {
    let written = 0;
    // Beginning Ada's session already aborts the one before it, with no notes, so the test looks
    // at the last call only.
    ended.addEventListener('abort', () => onEnd(get().notes));
    return {
      notes: [],
      write(note) {
        written += 1;
        set(({ notes }) => ({ notes: [...notes, `${written}. ${note}`] }));
      },
      async writeLater(note, answer) {
        await answer;
        get().write(note);
      },
    };
  });

  signIn('ada');
  getState().write('Ask Bea for a match');
  // Even a resolved promise suspends the action at `await`, so its write comes after Bea has
  // signed in.
  const writing = getState().writeLater('Thank Bea', Promise.resolve());
  signIn('bea');
  expect(onEnd).toHaveBeenLastCalledWith(['1. Ask Bea for a match']);
  getState().write('Find out who Ada is');
  await writing;
  expect(getState().notes).toEqual(['1. Find out who Ada is']);
});
