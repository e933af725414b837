import { beforeEach, expect, test } from 'vitest';
import { installModule, qlmrNamespace } from './qlmr';

beforeEach(() => {
  delete (globalThis as { QLMR?: unknown }).QLMR;
});

test('an installed module is kept or merged into, as its installer says', () => {
  installModule('game', { a: 1 }, { whenPresent: 'keep' });
  const first = qlmrNamespace().game;
  installModule('game', { a: 2, b: 2 }, { whenPresent: 'keep' });
  expect(qlmrNamespace().game).toEqual({ a: 1 });
  installModule('game', { a: 2, b: 2 }, { whenPresent: 'merge' });
  expect(qlmrNamespace().game).toBe(first);
  expect(first).toEqual({ a: 2, b: 2 });
});
