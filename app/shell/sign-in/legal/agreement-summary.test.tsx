/*
 * Renders the agreement summary against a fake service and checks its label, the expanding of the
 * full documents and the recovery from failed loads. Most checks read the whole text of the host
 * element, arrows and button labels included.
 */
import { act } from 'react';
import { expect, test } from 'vitest';
import { press } from '../../../core/testing/controls';
import { fakeService, refusal } from '../../../core/testing/fake-service';
import { render } from '../../../core/testing/render';
import { AgreementSummary } from './agreement-summary';

const SUMMARY = 'GET /api/legal/summary';
const TERMS = 'Read the full Terms of Service & EULA';
const PRIVACY = 'Read the full Privacy Policy';

/**
 * The empty `act` lets the load finish and its result be drawn. A function is returned because the
 * text changes with later presses.
 */
async function renderSummary() {
  const { host } = render(<AgreementSummary />);
  await act(async () => {});
  return () => host.textContent ?? '';
}

// A date without a version gives no label at all.
test.each([
  [{ version: '2.0', effectiveDate: 'May 1' }, 'v2.0 · May 1'],
  [{ version: '2.0' }, 'v2.0'],
  [{ effectiveDate: 'May 1' }, ''],
])('the summary %j is labelled %j', async (summary, label) => {
  fakeService({ [SUMMARY]: summary });
  const text = await renderSummary();
  expect(text()).toContain(`What you’re agreeing to${label}Plain-English summary`);
});

test('only one document is open at a time, and each is loaded once', async () => {
  const requests = fakeService({
    [SUMMARY]: { points: [] },
    'GET /api/legal/terms': { title: 'Terms', html: 'You agree.' },
    'GET /api/legal/privacy': { title: 'Privacy', html: 'We forget.' },
  });
  const text = await renderSummary();
  await press(`▸ ${TERMS}`);
  expect(text()).toContain('You agree.');
  await press(`▸ ${PRIVACY}`);
  expect(text()).toContain('We forget.');
  expect(text()).not.toContain('You agree.');
  await press(`▸ ${TERMS}`);
  expect(text()).toContain('You agree.');
  await press(`▾ ${TERMS}`);
  expect(text()).not.toContain('You agree.');
  // One request for the summary and one for each document: opening the terms a second time reuses
  // the loaded text.
  expect(requests).toHaveLength(3);
});

test('a summary or a document that failed to load can be loaded again', async () => {
  fakeService({ [SUMMARY]: refusal(500) });
  const text = await renderSummary();
  expect(text()).toBe(
    'Couldn’t load the agreement summary. You can still read the full Terms and Privacy Policy.Retry',
  );
  // This service replaces the refusing one, so the retry succeeds. The number among the points
  // mustn't prevent the valid point from being shown.
  fakeService({ [SUMMARY]: { points: [{ title: 'Play fair' }, 7] }, 'GET /api/legal/terms': refusal(404) });
  await press('Retry');
  expect(text()).toContain('Play fair');

  await press(`▸ ${TERMS}`);
  expect(text()).toContain('Couldn’t load this document.');
  fakeService({ 'GET /api/legal/terms': { html: 'You agree.' } });
  await press('Retry');
  expect(text()).toContain('You agree.');
});
