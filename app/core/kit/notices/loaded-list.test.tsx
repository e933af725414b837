/*
 * Connects `useAnswer`, `LoadedList` and `FailedState` as a screen would, and follows them from
 * loading through a failure to a successful retry.
 */
import { expect, test } from 'vitest';
import { useAnswer } from '../../async/use-answer';
import { press } from '../../testing/controls';
import { eventually, render } from '../../testing/render';
import { FailedState } from './failed-state';
import { LoadedList } from './loaded-list';

/**
 * While this is null, loading fails. It is read at each attempt, so a name set before the retry
 * makes that one succeed.
 */
let names: string[] | null = null;

function Players() {
  const { answer, hasFailed, retry } = useAnswer('players', async () => names ?? Promise.reject());
  return (
    <LoadedList
      items={answer}
      hasFailed={hasFailed}
      loading="Loading"
      failed={<FailedState onRetry={retry}>Failed</FailedState>}
      empty="None"
    >
      {(found) => found.join()}
    </LoadedList>
  );
}

test("a list that failed to load isn't shown as empty", async () => {
  const { host } = render(<Players />);
  expect(host.textContent).toBe('Loading');
  await eventually(() => expect(host.textContent).toContain('Failed'));
  names = ['Ana'];
  // This is the default label of the button in `FailedState`.
  await press('Try again');
  await eventually(() => expect(host.textContent).toBe('Ana'));
});
