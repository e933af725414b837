/*
 * Checks where a rulebook comes from and what a failed load returns. The tests pass
 * loadRulesDocument a stub for reading pack files and fake the one service route it may call, then
 * compare the result. Only the first test fakes the clock, and the shared hook restores it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadRulesDocument } from './load-rules-document';

const SETUP = { id: 'setup', chapterId: 'start', depth: 0, title: 'Setup' };
const DOC = { schema: 2, sections: [SETUP] };
const MAGIC_RULES = 'GET /api/rules/MTG';

afterEach(() => vi.useRealTimers());

test("the rulebook of the pack is preferred, without sections that aren't in force today", async () => {
  // One minute before midnight on 5 January, local time. The section whose activeUntil is that day
  // is already out and the one whose activeFrom is that day is in, so the end is exclusive and the
  // start inclusive.
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 23, 59) });
  const sections = [
    { ...SETUP, activeUntil: '2026-01-05', bodyHtml: '<p>Old</p>' },
    { ...SETUP, id: 'setup-2', activeFrom: '2026-01-05', bodyHtml: '<p>New</p>' },
    { ...SETUP, id: 'setup-3', activeFrom: '2026-01-06' },
  ];
  const requests = fakeService({ [MAGIC_RULES]: DOC });
  const readPackFile = vi.fn(async () => JSON.stringify({ ...DOC, sections }));

  const result = await loadRulesDocument('MTG', { readPackFile });
  expect(readPackFile).toHaveBeenCalledWith('mtg', 'rules.json');
  // The service could have answered too, so the empty list proves that a valid pack file is
  // enough.
  expect(requests).toEqual([]);
  expect(result).toMatchObject({ status: 'ready', source: 'pack', rawDoc: { sections } });
  expect(result.doc?.sections).toEqual([sections[1]]);
});

test.each([
  ['no such file', null],
  ['broken JSON', '{'],
  ['an older format', JSON.stringify({ ...DOC, schema: 1 })],
  ['no sections', JSON.stringify({ ...DOC, sections: [] })],
  ['invalid sections', JSON.stringify({ ...DOC, sections: [null] })],
])('with %s in the pack, the rulebook is loaded from the service', async (_, text) => {
  fakeService({ [MAGIC_RULES]: DOC });
  const result = await loadRulesDocument('MTG', { readPackFile: async () => text });
  expect(result).toMatchObject({ status: 'ready', source: 'server', doc: DOC });
});

// Only 401 and 404 have a status of their own. Everything else, including an answer that can't be
// read as a rulebook, ends as 'error'.
test.each([
  ['signed out', refusal(401), 'unauthorized'],
  ['no rulebook', refusal(404), 'missing'],
  ['a refusal', refusal(403), 'error'],
  ['a rulebook without sections', { ...DOC, sections: [] }, 'error'],
  ['no JSON', new Response('<html>'), 'error'],
])('loading when the service answers with %s', async (_, answer, status) => {
  fakeService({ [MAGIC_RULES]: answer });
  // A failed read counts as a missing file, so the status depends on the service alone.
  const readPackFile = () => Promise.reject(new Error('The disk is gone'));
  expect(await loadRulesDocument('MTG', { readPackFile })).toEqual({
    status,
    doc: null,
    rawDoc: null,
    source: null,
  });
});
