import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { migrateUserData, unwritableFolder } from './user-data';

let root: string;
let dataDir: string;
beforeEach(() => {
  root = mkdtempSync(join(tmpdir(), 'user-data-'));
  dataDir = join(root, 'Quillmoor');
  mkdirSync(join(root, 'Quavern'));
  writeFileSync(join(root, 'Quavern/theme-state.json'), '{}');
});
afterEach(() => rmSync(root, { recursive: true }));

test('takes over the data of the earlier name', () => {
  migrateUserData(dataDir);
  expect(existsSync(join(dataDir, 'theme-state.json'))).toBe(true);
  expect(existsSync(join(root, 'Quavern'))).toBe(false);
});

test('leaves both alone once there is newer data', () => {
  mkdirSync(dataDir);
  migrateUserData(dataDir);
  expect(existsSync(join(dataDir, 'theme-state.json'))).toBe(false);
  expect(existsSync(join(root, 'Quavern/theme-state.json'))).toBe(true);
});

test('names the folder that can’t be written to, be it the browser’s', () => {
  expect(unwritableFolder(dataDir)).toBe(undefined);
  const inFile = join(root, 'Quavern/theme-state.json/new');
  expect(unwritableFolder(inFile)).toBe(inFile);
  writeFileSync(join(root, 'Quavern/browser'), '');
  expect(unwritableFolder(join(root, 'Quavern'))).toBe(join(root, 'Quavern/browser'));
});
