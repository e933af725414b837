/*
 * Checks that each age refusal reaches the session and the toasts, and that a held prompt
 * suppresses the toasts that would repeat it. The sink is a mock in place of the session.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useToastStore } from '../toasts/toast-store';
import { handleAgeGateError, holdAgeGatePrompt, setAgeGateStateSink } from './age-gate';

const learn = vi.fn();
setAgeGateStateSink(learn);

const shownToasts = () => useToastStore.getState().toasts.map(({ title }) => title);

beforeEach(() => {
  learn.mockClear();
  useToastStore.setState({ toasts: [] });
});

test.each([
  ['AGE_REQUIRED', 'required', { birthDateSet: false }, 'Webcam Play', []],
  ['AGE_RESTRICTED', 'restricted', { birthDateSet: true, webcamEligible: false }, 'Webcam Play', []],
  ['GATE_UNAVAILABLE', 'unavailable', undefined, 'Try again', ['Try again']],
])(
  '%s updates the session and shows a toast, unless a prompt already shows the state',
  (code, kind, learned, toast, besidePrompt) => {
    expect(handleAgeGateError({ code })?.kind).toBe(kind);
    // The mock is cleared before each case, so for GATE_UNAVAILABLE there is no last call and the
    // value is undefined.
    expect(learn.mock.lastCall?.[0]).toEqual(learned);
    expect(shownToasts()).toEqual([toast]);

    useToastStore.setState({ toasts: [] });
    // GATE_UNAVAILABLE still shows its toast, because the prompt can't show a state that is
    // unknown.
    const release = holdAgeGatePrompt();
    handleAgeGateError({ code });
    release();
    expect(shownToasts()).toEqual(besidePrompt);
  },
);

test('other errors aren’t handled as age refusals', () => {
  // "toString" exists on every plain object, so the codes must be looked up among own properties
  // only.
  expect(handleAgeGateError({ code: 'toString' })).toBeNull();
  expect(handleAgeGateError('AGE_REQUIRED')).toBeNull();
  expect(shownToasts()).toEqual([]);
});
