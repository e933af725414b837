/*
 * Runs the migration and the folder checks on real folders below a temporary root. Each test
 * starts with a folder of the former name that holds one file, and without the new folder. Only
 * the disk's size is simulated.
 */
import fs, { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { dataDirFailure, migrateUserData } from './user-data';

let root: string;
let dataDir: string;
beforeEach(() => {
  root = mkdtempSync(join(tmpdir(), 'user-data-'));
  dataDir = join(root, 'Quillmoor');
  mkdirSync(join(root, 'Quavern'));
  writeFileSync(join(root, 'Quavern/theme-state.json'), '{}');
});
afterEach(() => rmSync(root, { recursive: true }));

test("renames the data folder of the application's former name", () => {
  migrateUserData(dataDir);
  expect(existsSync(join(dataDir, 'theme-state.json'))).toBe(true);
  expect(existsSync(join(root, 'Quavern'))).toBe(false);
});

test('changes nothing if the new folder exists already', () => {
  mkdirSync(dataDir);
  migrateUserData(dataDir);
  expect(existsSync(join(dataDir, 'theme-state.json'))).toBe(false);
  expect(existsSync(join(root, 'Quavern/theme-state.json'))).toBe(true);
});

test('returns the folder that can’t be written to, also for the browser’s profile', () => {
  expect(dataDirFailure(dataDir)).toBe(undefined);
  // This path leads through a regular file, so creating the folder fails whatever the user's
  // permissions are.
  const inFile = join(root, 'Quavern/theme-state.json/new');
  expect(dataDirFailure(inFile)).toContain(`can’t write to its folder ${inFile}.`);
  // A file in the place of the profile folder lets the data folder itself pass, so that only the
  // second check fails.
  writeFileSync(join(root, 'Quavern/browser'), '');
  expect(dataDirFailure(join(root, 'Quavern'))).toContain(join(root, 'Quavern/browser'));
});

test('refuses a disk with too little space for the browser’s profile', () => {
  // 250 free blocks of 4096 bytes are 1,024,000 bytes, well below the required 16 MiB.
  const disk = { ...fs.statfsSync(root), blocks: 1000, bsize: 4096, bavail: 250 };
  const statfs = vi.spyOn(fs, 'statfsSync').mockReturnValue(disk);
  // The spy replaces a property of the default export. The named import in `user-data.ts` follows
  // only after this call, and needs it again after the restore.
  syncBuiltinESMExports();
  onTestFinished(() => {
    statfs.mockRestore();
    syncBuiltinESMExports();
  });
  expect(dataDirFailure(dataDir)).toContain('disk is full');
  // Some file systems report 0 blocks.
  statfs.mockReturnValue({ ...disk, blocks: 0, bavail: 0 });
  // With 0 free bytes this would count as full if the number of blocks weren't checked first.
  expect(dataDirFailure(dataDir)).toBe(undefined);
});
