/*
 * Checks that a failed task neither blocks the queue nor hides its error.
 */
import { expect, test } from 'vitest';
import { taskQueue } from './task-queue';

test('a task waits for the previous ones, even if they fail', async () => {
  const inTurn = taskQueue();
  const events: string[] = [];
  const first = inTurn(async () => {
    // Without waiting its turn, the second task would push its event during this pause.
    await new Promise(setImmediate);
    events.push('first');
    throw new Error('failed');
  });
  const second = inTurn(async () => events.push('second'));
  await expect(first).rejects.toThrow('failed');
  await second;
  expect(events).toEqual(['first', 'second']);
});
