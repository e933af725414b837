/*
 * Runs the whole path from capture to deletion against a test service and a capture store on disk.
 * A session captures three frames, whose receipts collect in an array. One poll then uploads them
 * for two requests, and the bundles that the service received are decrypted and matched against
 * the receipts.
 */
import { randomBytes } from 'node:crypto';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { parseContainer } from '#shared/evidence/bundle';
import { sha256Hex } from '#shared/evidence/crypto';
import { decodeFramePlaintext } from '#shared/evidence/frame-plaintext';
import { type CaptureReceipt, matchFrames } from '#shared/evidence/receipts';
import { openFrame } from '#shared/evidence/seal';
import { testRecipient } from '#shared/evidence/testing/recipient';
import { createCaptureStore } from '../../../desktop/captures/capture-store';
import { evidenceKeysOf } from '../../../desktop/captures/evidence-keys';
import { type EvidenceRequest, evidenceRequests } from '../../../service/reports/evidence-requests';
import { signInAs, startTestService } from '../../../service/testing/visitors';

const GAME = '0a1b2c3d-0000-4000-8000-00000000abcd';
const recipient = await testRecipient();

/**
 * A capture store on disk like that of the desktop application. Each captured picture is a minute later than the last.
 */
async function openCaptureStore() {
  const folder = await mkdtemp(join(tmpdir(), 'captures-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  // The clock only moves when a picture is taken, so real waiting time doesn't age the captures.
  let minute = 0;
  const store = createCaptureStore({
    folder,
    evidenceKeys: await evidenceKeysOf(Buffer.from(recipient.publicKey).toString('base64')),
    now: () => 1_700_000_000_000 + minute * 60_000,
    async capturePage() {
      minute += 1;
      // The bytes after the JPEG marker are random, so no two pictures have the same hash. Three
      // pictures of about 900 KB also make the bundle too large for a single chunk.
      const jpeg = Buffer.concat([Buffer.of(0xff, 0xd8, 0xff), randomBytes(900_000)]);
      return { isEmpty: false, toJpeg: async () => jpeg };
    },
  });
  // The app calls purge with a plain boolean, but the store takes an object. This adapter must
  // come after the spread below to replace the store's own purge.
  const purge = (allowGraceExpiry: boolean) => store.purge({ allowGraceExpiry });
  vi.stubGlobal('desktopBridge', { capture: { ...store, purge } });
  return store;
}

/** Decrypts a bundle like the moderators' tools do. */
async function framesOf({ bundle }: EvidenceRequest) {
  const container = parseContainer(bundle);
  if (!container.ok) throw new Error(container.error);
  return Promise.all(
    container.value.frames.map(async (envelope) => {
      const frame = decodeFramePlaintext(await openFrame(recipient, envelope));
      if (!frame.ok) throw new Error(frame.error);
      const { header, jpeg } = frame.value;
      return { ...header, sha256: await sha256Hex(jpeg) };
    }),
  );
}

// The form parser of happy-dom, which the service uses here, loses a piece that begins with a line break. Encrypted
// data does so in one of about a hundred runs.
const TRIES = { retry: 3 };

test('the captures of a match are uploaded for each report about it, and then deleted', TRIES, async () => {
  // The modules keep state, such as the current capture session, so a retry needs fresh copies.
  // They are imported after the origin and the token have been set.
  vi.resetModules();
  const service = await startTestService();
  document.head.innerHTML = `<meta name="server-origin" content="${service.origin}">`;
  const { player, token } = signInAs(service, 'JuniperVale');
  localStorage.setItem('vyr_authToken', token);
  const { useAuthStore } = await import('../../core/session/auth-store');
  const { captureEventFrame, startSafetyCapture, stopSafetyCapture } = await import('./capture-session');
  const { pollEvidenceRequests } = await import('./evidence-requests');
  // Without a signed-in player who has consented, startSafetyCapture would return without
  // capturing anything.
  await useAuthStore.getState().checkAuth();
  const store = await openCaptureStore();

  const receipts: CaptureReceipt[] = [];
  const receiptsArrive = (count: number) => vi.waitFor(() => expect(receipts).toHaveLength(count), 30_000);
  await startSafetyCapture(GAME, 'HEARTH', (receipt) => receipts.push(receipt));
  // Frames are stored in the background. Waiting for each receipt before the next step keeps the
  // order start, report, end.
  await receiptsArrive(1);
  captureEventFrame('report');
  await receiptsArrive(2);
  stopSafetyCapture();
  await receiptsArrive(3);

  const { open } = service.use(evidenceRequests);
  // Both requests need the same frames, so the first upload mustn't delete them.
  const first = open(player, GAME);
  const second = open(player, GAME);
  // Only one poll follows, so it must recover from the lost upload by itself.
  first.losesUploadAt = 2;
  await pollEvidenceRequests();

  for (const request of [first, second]) {
    expect(request.status).toBe('uploaded');
    const frames = await framesOf(request);
    expect(frames.map(({ label }) => label)).toEqual(['start', 'report', 'end']);
    expect(matchFrames(frames, receipts).every(({ status }) => status === 'verified')).toBe(true);
  }
  // Nothing may be left once the last request for the match has been fulfilled.
  expect(await store.stats()).toEqual({ games: 0, bytes: 0 });
});
