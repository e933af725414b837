/*
 * Checks the texts and the order that the report view shows for evidence. The cases concentrate on
 * values that are missing, unknown or just past a boundary.
 */
import { expect, test } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import {
  type EvidenceTimelineItem,
  evidencePurgeText,
  evidenceRequestChip,
  evidenceTimeline,
} from './report-evidence';

// `constructor` is inherited by ordinary objects, so it must not pass as a known status. A missing
// frame count reads as 0.
test.each([
  [{ side: 'reporter', status: 'requested', frameCount: null }, 'Reporter: requested'],
  [{ side: 'reporter', status: 'uploaded', frameCount: null }, 'Reporter: uploaded (0 frames)'],
  [{ side: 'reported', status: 'uploaded', frameCount: 1 }, 'Reported: uploaded (1 frame)'],
  [{ side: 'judge', status: 'uploaded', frameCount: 1 }, undefined],
  [{ side: 'reporter', status: 'constructor', frameCount: 1 }, undefined],
  [null, undefined],
])('a request %o reads "%s"', (request, label) => {
  expect(evidenceRequestChip(request)?.label).toBe(label);
});

/**
 * A fixed time, passed in as `now`, keeps the results independent of the clock.
 */
const NOW = Date.parse('2030-01-01T12:00:00Z');

// Days are rounded up: 1 ms left counts as 1 day, and a day plus 1 ms as 2. At -1 ms the result is
// no longer positive, so the text says today.
test.each([
  [1, 'Evidence purges in 1 day'],
  [DAY_MS + 1, 'Evidence purges in 2 days'],
  [-1, 'Evidence purges today'],
  [null, 'Evidence purged'],
])('evidence that is deleted in %o ms reads "%s"', (left, text) => {
  const evidencePurgesAt = left === null ? null : new Date(NOW + left).toISOString();
  const report = { status: 'PENDING', evidenceRequests: [{}], evidencePurgesAt };
  expect(evidencePurgeText(report, NOW)).toBe(text);
  // A closed report reads as purged even if its date lies ahead.
  expect(evidencePurgeText({ ...report, status: 'RESOLVED' }, NOW)).toBe('Evidence purged');
  expect(evidencePurgeText({ ...report, evidenceRequests: [] }, NOW)).toBe('');
});

test('frames are sorted by capture time, with rejected ones last', () => {
  const frame = (label: string, given: Partial<EvidenceTimelineItem>): EvidenceTimelineItem => ({
    side: 'reporter',
    seq: 0,
    capturedAt: 10,
    label,
    status: 'verified',
    ...given,
  });
  // "first" and "second" share the time 10, so `seq` decides. "broken too" has the earliest time,
  // but times of rejected frames are ignored, and the stable sort keeps those frames in their
  // given order.
  const { reporter, reported } = evidenceTimeline([
    frame('broken', { status: 'rejected', capturedAt: null }),
    frame('late', { capturedAt: 20 }),
    frame('second', { seq: 2 }),
    frame('theirs', { side: 'reported' }),
    frame('first', { seq: 1 }),
    frame('broken too', { status: 'rejected', capturedAt: 1 }),
  ]);
  expect(reporter.map(({ label }) => label)).toEqual(['first', 'second', 'late', 'broken', 'broken too']);
  expect(reported.map(({ label }) => label)).toEqual(['theirs']);
});
