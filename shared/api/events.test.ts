/*
 * Passes null to a listener for each kind of schema and checks what the handlers receive.
 */
import { expect, test } from 'vitest';
import { id, nothing, optional, record, text } from '#shared/lib/reading';
import { listenersOf } from './events';

test('null counts as no value', () => {
  const heard: unknown[] = [];
  const table = {
    over: nothing,
    left: optional(record({ why: text })),
    failed: record({ why: text }),
    met: record({ id }),
  };
  const hear = (value?: unknown) => heard.push(value);
  const listeners = listenersOf(table, { over: hear, left: hear, failed: hear, met: hear });
  for (const [, listener] of listeners) listener(null);
  // Four listeners but three entries: a missing `text` becomes "", while a missing `id` makes the
  // payload invalid, so `met` is dropped.
  expect(heard).toEqual([undefined, undefined, { why: '' }]);
});
