/*
 * Tests the gate with the real session store and a fake service. One table maps the store's flags
 * to the screen shown; the second test goes through the dialog, from dismissing it to a saved date
 * that opens the page.
 */
import { act } from 'react';
import { beforeEach, expect, test } from 'vitest';
import { useAuthStore } from '../../core/session/auth-store';
import { beginSession } from '../../core/session/session';
import { fill, press } from '../../core/testing/controls';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { WebcamAgeGate } from './webcam-age-gate';

beforeEach(() => beginSession({ token: 't1', playerId: 'p1', remember: false }));

const open = () => render(<WebcamAgeGate>The arena</WebcamAgeGate>).host;

test.each([
  [{}, 'The arena'],
  [{ birthDateSet: true, webcamEligible: true }, 'The arena'],
  [{ birthDateSet: false, webcamEligible: false }, 'One quick thing'],
  [{ birthDateSet: true, webcamEligible: false }, 'Adults only'],
])('a player with the flags %j sees "%s"', (flags, text) => {
  // setState merges, so both flags are first reset to undefined. Otherwise the row without flags
  // would inherit those of an earlier test.
  useAuthStore.setState({ birthDateSet: undefined, webcamEligible: undefined, ...flags });
  expect(open().textContent).toContain(text);
});

test('after entering a valid date of birth the player can continue immediately', async () => {
  useAuthStore.setState({ token: 't1', birthDateSet: false, webcamEligible: undefined });
  const requests = fakeService({ 'POST /api/me/birth-date': { birthDateSet: true, webcamEligible: true } });
  const host = open();
  await press('Not now');
  expect(document.querySelector('[role="dialog"]')).toBeNull();
  await press('Add date of birth');

  const choose = async (year: string, month: string, day: string) => {
    await fill('birth-year', year);
    await fill('birth-month', month);
    await fill('birth-day', day);
  };
  // 31 February can be chosen in the selects, so this reaches the validation.
  await choose('1990', '2', '31');
  expect(document.body.textContent).toContain('Enter a valid date of birth.');
  await choose('1990', '2', '28');
  await press('Save date of birth');
  // Lets the pending save and the renders it causes finish before the checks.
  await act(async () => {});
  expect(requests[0]?.body).toEqual({ birthDate: '1990-02-28' });
  expect(host.textContent).toBe('The arena');
});
