/*
 * Checks how installed versions are chosen, counted and removed, using real folders in a temporary
 * root that is new for each test. The state lives entirely in these folders: the size of a
 * `trials` file is the number of attempts, and a `has-worked` file marks a proven version. Calling
 * `tryNewer` therefore changes what the next call returns, and the order of calls matters.
 */
import { mkdirSync, mkdtempSync, readdirSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type InstalledVersions, installedVersions } from './installed-versions';

let root: string;
let versions: InstalledVersions;
beforeEach(() => {
  root = mkdtempSync(join(tmpdir(), 'versions-'));
  versions = installedVersions(root);
});
afterEach(() => {
  vi.restoreAllMocks();
  rmSync(root, { recursive: true });
});

const add = (version: string) => versions.add(version, async (dir) => void mkdirSync(dir));

test('starts the newest version, and the one before it if the newest never shows its window', async () => {
  // Added out of order, and with a 0.10.0 that would come before 0.9.0 if compared as plain text.
  for (const version of ['0.9.0', '0.10.0', '0.8.0']) await add(version);
  expect(versions.tryNewer('0.8.5')).toBe(join(root, '0.10.0'));
  expect(versions.tryNewer('0.8.5')).toBe(join(root, '0.10.0'));
  // Two attempts have made `trials` 2 bytes long, which is the limit for a version that has never
  // worked.
  expect(versions.state('0.10.0')).toBe('failed');
  expect(versions.tryNewer('0.8.5')).toBe(join(root, '0.9.0'));
  expect(versions.tryNewer('0.10.0')).toBeNull();
});

test('keeping a version removes older ones', async () => {
  for (const version of ['0.9.0', '0.10.0', '0.11.0']) await add(version);
  versions.keep('0.10.0');
  expect(readdirSync(root).sort()).toEqual(['0.10.0', '0.11.0']);

  versions.tryNewer('0.10.0');
  versions.tryNewer('0.10.0');
  // Two attempts would count as failed, but `keep` deletes the `trials` file and so starts the
  // count afresh.
  versions.keep('0.11.0');
  expect(versions.state('0.11.0')).toBe('ready');
});

test('never starts a version that was not unpacked completely', async () => {
  const unpacked = versions.add('0.9.0', async (dir) => {
    mkdirSync(dir);
    throw new Error('disk full');
  });
  await expect(unpacked).rejects.toThrow('disk full');
  // Neither the finished folder nor the one ending in `.tmp` remains after the error.
  expect(readdirSync(root)).toEqual([]);
  expect(versions.tryNewer('0.1.0')).toBeNull();
  // Leftovers of an interrupted download are removed.
  mkdirSync(join(root, '0.8.0.tmp'));
  await add('0.9.0');
  expect(readdirSync(root)).toEqual(['0.9.0']);
  expect(versions.tryNewer('0.1.0')).toBe(join(root, '0.9.0'));
});

test('a version that has worked is started five more times without showing its window before it is given up', async () => {
  await add('0.9.0');
  versions.keep('0.9.0');
  // `keep` has left no `trials` file, so the count is 0 to 4 before these starts, below the limit
  // of 5. The sixth call finds 5 and gives up.
  for (let start = 0; start < 5; start++) expect(versions.tryNewer('0.1.0')).toBe(join(root, '0.9.0'));
  expect(versions.tryNewer('0.1.0')).toBeNull();
});

test('on a full disk, only a version that has worked before is started', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await add('0.10.0');
  // Writing to `/dev/full` fails as on a full disk. The size is still read as 0, so the version
  // counts as "ready" and it is the failed append that rules it out.
  symlinkSync('/dev/full', join(root, '0.10.0/trials'));
  expect(versions.tryNewer('0.1.0')).toBeNull();
  await add('0.9.0');
  versions.keep('0.9.0');
  // Linked only after `keep`, which would delete the link. The search passes over 0.10.0 again and
  // accepts 0.9.0, because that one is proven.
  symlinkSync('/dev/full', join(root, '0.9.0/trials'));
  expect(versions.tryNewer('0.1.0')).toBe(join(root, '0.9.0'));
});
