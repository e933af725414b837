/*
 * Checks how a bundle is split into chunks and how the service's answers decide between "sent" and
 * "retry". A stubbed fetch records each chunk and plays back the listed answers in order.
 */
import { expect, test, vi } from 'vitest';
import { uploadEvidenceBundle } from './upload-bundle';

/**
 * A bundle of this size still fits in one chunk. One byte more makes two, the second with a size
 * of 1.
 */
const MIB = 1_048_576;
const CLOSED = { status: 409, code: 'REQUEST_CLOSED' };
const RESTART = { status: 409, code: 'UPLOAD_RESTART' };
const [MORE, DONE, FAILED, CONFLICT] = [202, 201, 500, 409].map((status) => ({ status }));

const WHOLE = { index: '0', count: '1', size: MIB };
const FIRST = { index: '0', count: '2', size: MIB };
const LAST = { index: '1', count: '2', size: 1 };

// The answers run on across both tries. With MORE, RESTART, RESTART, the second try ends at its
// first chunk, and there is no third.
test.each([
  { bytes: MIB, answers: [DONE], sent: [WHOLE], outcome: 'sent' },
  { bytes: MIB + 1, answers: [MORE, DONE], sent: [FIRST, LAST], outcome: 'sent' },
  { bytes: MIB + 1, answers: [MORE, MORE], sent: [FIRST, LAST], outcome: 'retry' },
  { bytes: MIB + 1, answers: [MORE, CLOSED], sent: [FIRST, LAST], outcome: 'sent' },
  { bytes: MIB + 1, answers: [FAILED], sent: [FIRST], outcome: 'retry' },
  { bytes: MIB + 1, answers: [CONFLICT], sent: [FIRST], outcome: 'retry' },
  { bytes: MIB + 1, answers: [MORE, RESTART, MORE, DONE], sent: [FIRST, LAST, FIRST, LAST], outcome: 'sent' },
  { bytes: MIB + 1, answers: [MORE, RESTART, RESTART], sent: [FIRST, LAST, FIRST], outcome: 'retry' },
])(
  'uploading $bytes bytes when the service answers $answers: $outcome',
  async ({ bytes, answers, sent, outcome }) => {
    const chunks: object[] = [];
    vi.stubGlobal('fetch', async (url: string, { body }: { body: FormData }) => {
      const { index, count } = Object.fromEntries(new URL(url).searchParams);
      const chunk = body.get('chunk');
      // The number of recorded chunks selects the answer, so it is read before the push.
      // Unexpected extra chunks get a 500.
      const { status, ...content } = answers[chunks.length] ?? { status: 500 };
      chunks.push({ index, count, size: chunk instanceof Blob && chunk.size });
      return Response.json(content, { status });
    });
    expect(await uploadEvidenceBundle('https://service.example/request', new Uint8Array(bytes))).toBe(
      outcome,
    );
    expect(chunks).toEqual(sent);
  },
);
