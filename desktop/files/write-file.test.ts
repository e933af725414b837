/*
 * Runs the same tests against the asynchronous and the synchronous way of replacing a file, in a
 * new temporary folder for each test. The folder listings matter as much as the content, because
 * they show that no temporary file stays behind.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { replaceFile, replaceFileSync, type WriteOptions } from './write-file';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'write-file-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

describe.each([
  { name: 'replaceFile', write: replaceFile },
  {
    name: 'replaceFileSync',
    // Being `async`, this wrapper turns a synchronous throw into a rejection, which `rejects`
    // needs.
    write: async (path: string, content: string, options?: WriteOptions) =>
      replaceFileSync(path, content, options),
  },
])('$name', ({ write }) => {
  test('replaces the content and sets the given permissions', async () => {
    const path = join(folder, 'state.json');
    await write(path, 'old, and longer');
    await write(path, 'new', { mode: 0o600 });
    expect(readFileSync(path, 'utf8')).toBe('new');
    expect(statSync(path).mode & 0o777).toBe(0o600);
    expect(readdirSync(folder)).toEqual(['state.json']);
  });

  test('removes the temporary file if the target cannot be replaced', async () => {
    // A file can't be renamed onto a folder, so the write succeeds and the rename fails.
    mkdirSync(join(folder, 'taken'));
    await expect(write(join(folder, 'taken'), 'text')).rejects.toThrow();
    expect(readdirSync(folder)).toEqual(['taken']);
  });
});
