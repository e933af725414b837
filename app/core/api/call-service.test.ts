import { expect, test } from 'vitest';
import { id, list, nothing, record, text } from '#shared/lib/reading';
import { fakeService, refusal } from '../testing/fake-service';
import { callService } from './call-service';

const Names = record({ names: list(text) });

test.each([
  { told: 'that it is done', method: 'PUT', schema: nothing, outcome: undefined },
  { told: 'less than it may', method: 'PUT', schema: Names, outcome: { names: [] } },
  { told: 'less than it has to', method: 'POST', schema: record({ id }), outcome: 'Not made.' },
  { told: 'nothing where something is asked for', schema: Names, outcome: 'Not made.' },
])('an answer without content tells $told', async ({ method = 'GET', schema, outcome }) => {
  fakeService({ [`${method} /api/x`]: new Response(null, { status: 204 }) });
  const options = { ...(method !== 'GET' && { method }), failure: 'Not made.' };
  expect(await callService('/api/x', schema, options).catch(({ message }) => message)).toEqual(outcome);
});

test('a refusal is told in the words of the service, whatever they are', async () => {
  fakeService({ 'GET /api/x': refusal(400, { error: 'nope' }), 'GET /api/y': refusal(400, { error: ' ' }) });
  const textOf = (path: string) =>
    callService(path, nothing, { failure: 'No.' }).catch(({ message }) => message);
  expect([await textOf('/api/x'), await textOf('/api/y')]).toEqual(['nope', 'No.']);
});
