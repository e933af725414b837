/*
 * Checks what callService makes of responses without a usable result: when an empty one still
 * counts as success, and which text a failed call carries.
 */
import { expect, test } from 'vitest';
import { id, list, nothing, record, text } from '#shared/lib/reading';
import { fakeService, refusal } from '../testing/fake-service';
import { callService } from './call-service';

const Names = record({ names: list(text) });

test.each([
  { told: 'fulfils a change without a result', method: 'PUT', schema: nothing, outcome: undefined },
  {
    told: 'fulfils a change with defaults for its result',
    method: 'PUT',
    schema: Names,
    outcome: { names: [] },
  },
  {
    told: 'fails a change if its result has a required field',
    method: 'POST',
    schema: record({ id }),
    outcome: 'Not made.',
  },
  { told: 'fails a GET', schema: Names, outcome: 'Not made.' },
])('an empty response $told', async ({ method = 'GET', schema, outcome }) => {
  // A 204 has no body, so parsing it as JSON fails and the schema is given undefined.
  fakeService({ [`${method} /api/x`]: new Response(null, { status: 204 }) });
  // A GET leaves out the method, because callService takes the presence of one as the sign of a
  // change.
  const options = { ...(method !== 'GET' && { method }), failure: 'Not made.' };
  expect(await callService('/api/x', schema, options).catch(({ message }) => message)).toEqual(outcome);
});

test('the error text is the one that the service sent, if there is one', async () => {
  // A blank error text counts as none, so the second call falls back to its own failure text.
  fakeService({ 'GET /api/x': refusal(400, { error: 'nope' }), 'GET /api/y': refusal(400, { error: ' ' }) });
  const textOf = (path: string) =>
    callService(path, nothing, { failure: 'No.' }).catch(({ message }) => message);
  expect([await textOf('/api/x'), await textOf('/api/y')]).toEqual(['nope', 'No.']);
});
