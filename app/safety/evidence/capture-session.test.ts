/*
 * Runs the capture of matches with fake timers, a fake desktop bridge and a consent held in a
 * variable. `frame` records what the bridge is asked to capture, and `emitReceipt` what the match
 * is told about it. The running session belongs to the module and not to a test, so it is stopped
 * after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { notifySessionChange, setSafetyConsentProvider } from '../../core/session/safety-consent';
import {
  captureEventFrame,
  isCaptureActive,
  onSafetyCaptureEnded,
  startSafetyCapture,
  stopSafetyCapture,
  subscribeCaptureState,
} from './capture-session';

const frame = vi.fn();
const emitReceipt = vi.fn();
const refreshConsent = vi.fn();
let consent: string | null;

// A test that assigns `consent` directly must call `notifySessionChange` itself if the running
// session should notice at once.
setSafetyConsentProvider({
  consentVersion: () => consent,
  isAuthenticated: () => true,
  setConsentVersion(version) {
    consent = version;
    notifySessionChange();
  },
  refreshConsent,
});

const start = (gameId = 'game-a') => startSafetyCapture(gameId, 'HEARTH', emitReceipt);
/**
 * Gives texts such as "game-a start", so that one comparison covers games, labels and order.
 */
const frames = () => frame.mock.calls.map(([gameId, label]) => `${gameId} ${label}`);

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  consent = '1';
  refreshConsent.mockResolvedValue(true);
  frame.mockResolvedValue({ ok: true, seq: 4, sha256: 'ab', capturedAt: 5 });
  vi.stubGlobal('desktopBridge', { capture: { frame } });
});
// A session left running would make the next start of game-a return early as a repeated one.
afterEach(() => stopSafetyCapture());

test('frames are captured at the start, every minute, on events and at the end of a match', async () => {
  await start();
  // Two minutes bring two frames from the timer, after the one from the start.
  await vi.advanceTimersByTimeAsync(120_000);
  captureEventFrame('cutfeed');
  stopSafetyCapture();
  // No session is left at this point, so neither this event nor the next two minutes add a frame.
  captureEventFrame('report');
  await vi.advanceTimersByTimeAsync(120_000);

  expect(frames()).toEqual(['game-a start', 'game-a auto', 'game-a auto', 'game-a cutfeed', 'game-a end']);
  expect(emitReceipt).toHaveBeenCalledTimes(5);
  expect(emitReceipt).toHaveBeenCalledWith({ roomCode: 'HEARTH', seq: 4, sha256: 'ab', capturedAt: 5 });
});

test('a frame that was not stored gets no receipt, and capturing continues', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The frame at the start isn't stored and the first one from the timer fails, so only the third
  // gets a receipt.
  frame
    .mockResolvedValueOnce({ ok: false, reason: 'empty' })
    .mockRejectedValueOnce(new Error('Forbidden sender'));
  await start();
  await vi.advanceTimersByTimeAsync(120_000);
  expect(frame).toHaveBeenCalledTimes(3);
  expect(emitReceipt).toHaveBeenCalledOnce();
});

test('only one match is captured at a time', async () => {
  const changed = vi.fn();
  const unsubscribe = subscribeCaptureState(changed);
  // Both starts pass the first check and ask the account. One then sets up the session, and the
  // other finds its match running in the second check. The third start returns before asking,
  // which makes 2 requests and 1 change.
  await Promise.all([start(), start()]);
  await start();
  expect(refreshConsent).toHaveBeenCalledTimes(2);
  expect(changed).toHaveBeenCalledTimes(1);

  await start('game-b');
  expect(frames()).toEqual(['game-a start', 'game-a end', 'game-b start']);
  // Changing the match is a stop and a start, so the count goes from 1 to 3.
  expect(changed).toHaveBeenCalledTimes(3);
  unsubscribe();
});

test('stopping also cancels a start that is still waiting for the account', async () => {
  const starting = start();
  // The start is still waiting for the account here. The stop finds no session but raises the
  // epoch, which the start compares once it continues.
  stopSafetyCapture();
  await starting;
  expect(isCaptureActive()).toBe(false);
  expect(frame).not.toHaveBeenCalled();
});

/**
 * The account can be read, but the consent is gone afterwards, so only the check after the refresh
 * notices.
 */
const withdrawnElsewhere = async () => {
  consent = null;
  return true;
};

test.each([
  { situation: 'without consent', given: null },
  { situation: 'with consent to an older text', given: '0' },
  { situation: 'while the account can’t be read', refresh: async () => false },
  { situation: 'when the consent was withdrawn on another device', refresh: withdrawnElsewhere },
  { situation: 'outside the desktop application', bridge: null },
])('nothing is captured $situation', async ({ given = '1', refresh = async () => true, bridge }) => {
  // Defaults replace undefined only, so `given: null` really means no consent, and a row without
  // `bridge` keeps the stub.
  consent = given;
  refreshConsent.mockImplementation(refresh);
  if (bridge === null) vi.stubGlobal('desktopBridge', undefined);
  await start();
  expect(isCaptureActive()).toBe(false);
  expect(frame).not.toHaveBeenCalled();
});

test('withdrawing the consent stops capturing immediately and notifies the match', async () => {
  const ended = vi.fn();
  const unsubscribe = onSafetyCaptureEnded(ended);
  await start();
  consent = null;
  // The first notice ends the session and the second finds none, so the listener is called once.
  // No "end" frame is taken, as the consent is already gone.
  notifySessionChange();
  notifySessionChange();
  expect(isCaptureActive()).toBe(false);
  expect(ended).toHaveBeenCalledOnce();
  expect(frames()).toEqual(['game-a start']);
  unsubscribe();
});
