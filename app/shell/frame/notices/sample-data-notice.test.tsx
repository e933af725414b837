/*
 * Tests when the notice is requested and shown. The fake service records the requests, and the
 * dismissal is kept in localStorage.
 */
import { act } from 'react';
import { beforeEach, expect, test } from 'vitest';
import { fakeService } from '../../../core/testing/fake-service';
import { render } from '../../../core/testing/render';
import { SampleDataNotice } from './sample-data-notice';

const NOTICE = 'GET /api/sample-data/notice';
const HOUR_MS = 3_600_000;

// A dismissal left over from one test would hide the notice in the next.
beforeEach(() => localStorage.clear());

async function show(answer: object) {
  const requests = fakeService({ [NOTICE]: answer });
  const { host } = render(<SampleDataNotice />);
  // Lets the answer arrive and render before the host is inspected.
  await act(async () => {});
  return { host, requests };
}

test('a dismissed notice stays hidden for three days', async () => {
  const { host } = await show({ active: true, message: 'Made up' });
  expect(host.textContent).toContain('Made up');
  act(() => host.querySelector<HTMLElement>('[aria-label="Dismiss"]')?.click());
  expect(host.textContent).toBe('');
  // A newly mounted notice finds the stored dismissal and sends no request.
  expect((await show({ active: true, message: 'Made up' })).requests).toEqual([]);

  const asked = async (hoursAgo: number) => {
    localStorage.setItem('qlmr-sample-notice-dismissed', String(Date.now() - hoursAgo * HOUR_MS));
    return (await show({})).requests.length;
  };
  // The limit is 72 hours: after 71 nothing is requested, after 73 there is one request.
  expect([await asked(71), await asked(73)]).toEqual([0, 1]);
});

// A field of the wrong type counts as no notice, just like an inactive one.
test.each([
  { active: 'true', message: 'x' },
  { active: true, message: 7 },
  { active: false, message: 'x' },
])('the answer %j shows no notice', async (answer) => {
  expect((await show(answer)).host.textContent).toBe('');
});
