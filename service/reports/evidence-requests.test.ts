/*
 * Uploads a bundle in chunks through the real route and watches how the request's status and the
 * pending list respond. Each test starts with a new service on which Juniper has one open request.
 * `send` delivers one chunk and returns a short outcome, so a whole upload reads as a list of
 * three answers.
 */
import { beforeEach, expect, test } from 'vitest';
import { encodeBundle } from '#shared/evidence/bundle';
import { sha256Hex } from '#shared/evidence/crypto';
import { encodeFrameEnvelope } from '#shared/evidence/frame-envelope';
import { signInAs, startTestService } from '../testing/visitors';
import { type EvidenceRequest, evidenceRequests } from './evidence-requests';

const GAME = '0a1b2c3d-0000-4000-8000-00000000abcd';
/**
 * `send` cuts the bundle and computes `count` with this size, so it must agree with the chunk size
 * that the service uses, or the chunks are refused.
 */
const CHUNK = 1_048_576;

const frame = encodeFrameEnvelope(
  new Uint8Array(8),
  new Uint8Array(32),
  new Uint8Array(12),
  new Uint8Array(CHUNK - 61),
);
/** Large enough for three chunks. */
const bundle = encodeBundle(GAME, [frame, frame]);

let juniper: ReturnType<typeof signInAs>;
let marlo: ReturnType<typeof signInAs>;
let request: EvidenceRequest;
let service: Awaited<ReturnType<typeof startTestService>>;

beforeEach(async () => {
  service = await startTestService();
  juniper = signInAs(service, 'JuniperVale');
  marlo = signInAs(service, 'MarloTinderbox');
  request = service.use(evidenceRequests).open(juniper.player, GAME);
});

/**
 * The stated checksum is that of the intact bundle even when `of` holds other bytes, which is how
 * a damaged upload is simulated.
 */
async function send(index: number, { of = bundle, as = juniper } = {}) {
  const query = new URLSearchParams({
    index: String(index),
    count: String(Math.ceil(of.length / CHUNK)),
    size: String(of.length),
    sha256: await sha256Hex(bundle),
  });
  const form = new FormData();
  form.set('chunk', new Blob([of.subarray(index * CHUNK, (index + 1) * CHUNK)]), 'chunk');
  const { status, body } = await as.call(
    `POST /api/evidence-requests/${request.id}/upload-chunk?${query}`,
    form,
  );
  // The code comes first because a closed request and a restart share the status 409.
  return body.code ?? status;
}

const pending = async (player: typeof juniper) =>
  (await player.call('GET /api/evidence-requests/pending')).body;

test('an evidence bundle is uploaded in chunks, by the requested player only', async () => {
  expect(await pending(juniper)).toEqual([{ requestId: request.id, gameId: GAME }]);
  expect(await pending(marlo)).toEqual([]);
  // Requests are looked up by id and player together, so for Marlo this one doesn't exist.
  expect(await send(0, { as: marlo })).toBe(404);

  expect([await send(0), await send(1), await send(2)]).toEqual([202, 202, 201]);
  expect(request.status).toBe('uploaded');
  expect(Buffer.compare(request.bundle ?? Buffer.of(), bundle)).toBe(0);
  expect(await pending(juniper)).toEqual([]);
  expect(await send(0)).toBe('REQUEST_CLOSED');
});

test("an upload must start again when a chunk is missing or the checksum doesn't match", async () => {
  // Nothing has been received yet, so the service expects index 0.
  expect(await send(1)).toBe('UPLOAD_RESTART');

  // The stored chunks are dropped just before chunk 2 is added, so its index no longer fits. The
  // field resets itself, so the later uploads in this test run undisturbed.
  request.losesUploadAt = 2;
  expect([await send(0), await send(1), await send(2)]).toEqual([202, 202, 'UPLOAD_RESTART']);

  // `with` returns a changed copy, and the changed byte is the first of chunk 1. The damage shows
  // only after the last chunk, when the checksum of the whole is compared.
  const damaged = bundle.with(CHUNK, 1);
  const answers = [await send(0), await send(1, { of: damaged }), await send(2)];
  expect(answers).toEqual([202, 202, 'UPLOAD_RESTART']);

  // Each restart emptied the list, so a complete upload from index 0 succeeds on the same request.
  expect([await send(0), await send(1), await send(2)]).toEqual([202, 202, 201]);
});

test('a player can report that they have no evidence', async () => {
  const path = `POST /api/evidence-requests/${request.id}/unavailable` as const;
  expect((await juniper.call(path)).status).toBe(204);
  expect(request.status).toBe('unavailable');
  expect((await juniper.call(path)).status).toBe(409);
});

test('uploaded frames are used for every report about the same match', async () => {
  const { open, discard } = service.use(evidenceRequests);
  // This request is open during the upload and is answered along with the first. `later` is opened
  // afterwards and takes over the finished bundle at once, as no frames were announced in between.
  const waiting = open(juniper.player, GAME);
  for (const index of [0, 1, 2]) await send(index);
  const later = open(juniper.player, GAME);
  expect(await pending(juniper)).toEqual([]);
  // Discarding clears one request's reference to the bundle, while the others keep theirs.
  discard(request);
  expect([request, waiting, later]).toMatchObject([
    { status: 'expired', bundle: null },
    { status: 'uploaded', frameCount: 2 },
    { status: 'uploaded', frameCount: 2 },
  ]);
  // `toBe` checks identity: both requests share one bundle rather than holding copies.
  expect(later.bundle).toBe(waiting.bundle);
});
