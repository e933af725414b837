/*
 * Saves keys through the handlers and reads them back from a real file in a temporary folder,
 * which is removed when the test finishes.
 */
import { mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { ownerKeyHandlers } from './owner-keys';

test('each player gets their own keys alone, from a file that nobody else can read', () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'quillmoor-keys-'));
  onTestFinished(() => rmSync(dataDir, { recursive: true }));
  const file = join(dataDir, 'vyr_owner_keys.json');
  // Text that isn't JSON has to count as an empty store, so the first save replaces it instead of
  // throwing.
  writeFileSync(file, 'broken');

  const { 'owner-keys:save': save, 'owner-keys:list': list } = ownerKeyHandlers({ dataDir });
  save('juniper', 't1', 'old');
  save('juniper', 't1', 'new');
  save('juniper', '__proto__', 'odd');
  save('hollis', 't2', 'other');
  expect(() => save('juniper', 't3', '')).toThrow();

  const afterRestart = ownerKeyHandlers({ dataDir })['owner-keys:list'];
  expect(Object.entries(afterRestart('juniper'))).toEqual([
    ['t1', 'new'],
    ['__proto__', 'odd'],
  ]);
  // Plain objects inherit `constructor`, so a lookup that included inherited properties would
  // return a function here.
  expect(list('constructor')).toEqual({});
  expect(statSync(file).mode & 0o777).toBe(0o600);
});
