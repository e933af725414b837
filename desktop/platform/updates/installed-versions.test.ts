import { mkdirSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type InstalledVersions, installedVersions } from './installed-versions';

let root: string;
let versions: InstalledVersions;
beforeEach(() => {
  root = mkdtempSync(join(tmpdir(), 'versions-'));
  versions = installedVersions(root);
});
afterEach(() => rmSync(root, { recursive: true }));

const add = (version: string) => versions.add(version, async (dir) => void mkdirSync(dir));

test('tries the newest version, and the one before it when that never shows its window', async () => {
  for (const version of ['0.9.0', '0.10.0', '0.8.0']) await add(version);
  expect(versions.tryNewer('0.8.5')).toBe(join(root, '0.10.0'));
  expect(versions.tryNewer('0.8.5')).toBe(join(root, '0.10.0'));
  expect(versions.state('0.10.0')).toBe('failed');
  expect(versions.tryNewer('0.8.5')).toBe(join(root, '0.9.0'));
  expect(versions.tryNewer('0.10.0')).toBeNull();
});

test('keeps a version that works, without those before it', async () => {
  for (const version of ['0.9.0', '0.10.0', '0.11.0']) await add(version);
  versions.keep('0.10.0');
  expect(readdirSync(root).sort()).toEqual(['0.10.0', '0.11.0']);

  versions.tryNewer('0.10.0');
  versions.tryNewer('0.10.0');
  versions.keep('0.11.0');
  expect(versions.state('0.11.0')).toBe('ready');
});

test('never starts what was not unpacked whole', async () => {
  const unpacked = versions.add('0.9.0', async (dir) => {
    mkdirSync(dir);
    throw new Error('disk full');
  });
  await expect(unpacked).rejects.toThrow('disk full');
  expect(versions.tryNewer('0.1.0')).toBeNull();
  await add('0.9.0');
  expect(versions.tryNewer('0.1.0')).toBe(join(root, '0.9.0'));
});
