/*
 * Checks that the capture handlers refuse malformed arguments before the store does any work. All
 * cases share one set of handlers, which is possible because none of them should reach the store.
 */
import { expect, test } from 'vitest';
import { captureHandlers } from './capture-handlers';
import { createCaptureStore } from './capture-store';
import { EVIDENCE_KEYS } from './evidence-keys';

const GAME = '0a1b2c3d-0000-4000-8000-00000000abcd';
const handlers = captureHandlers(
  createCaptureStore({
    folder: '/nowhere',
    evidenceKeys: EVIDENCE_KEYS,
    capturePage: () => Promise.reject(new Error('Bad arguments must not get this far')),
  }),
);

test.each([
  { channel: 'capture:frame', args: ['../..', 'auto'], message: 'Invalid gameId' },
  { channel: 'capture:frame', args: [GAME, 'selfie'], message: 'Invalid label' },
  { channel: 'capture:bundle', args: [null], message: 'Invalid gameId' },
  { channel: 'capture:mark-requested', args: ['', true], message: 'Invalid gameId' },
  { channel: 'capture:mark-requested', args: [GAME, 1], message: 'Invalid pending' },
  { channel: 'capture:delete-game', args: [`${GAME}/..`], message: 'Invalid gameId' },
  { channel: 'capture:purge', args: [], message: 'Invalid allowGraceExpiry' },
] as const)('$channel refuses $args', ({ channel, args, message }) => {
  // The handler has to throw during the call itself: a rejected promise would not satisfy
  // `toThrow` here.
  expect(() => handlers[channel](...args)).toThrow(new Error(message));
});
