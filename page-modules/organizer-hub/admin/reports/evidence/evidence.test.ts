/*
 * Drives the evidence panel through the mounted admin console, with a fake host that answers the
 * API and bundles that are really sealed for a test key. `openReport` prepares the answers and
 * opens report r1; a test then unlocks the evidence, waits for the status line and looks at the
 * captions. Between them the tests cover checking of frames, wrong passphrases, locking, release
 * of pictures, deletion, and answers that arrive after the panel was closed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Answer, lateAnswer } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { enter } from '#modules/tournament-console/testing/entering';
import { encodeBundle } from '#shared/evidence/bundle';
import { type Bytes, utf8Bytes } from '#shared/evidence/bytes';
import { sha256Hex } from '#shared/evidence/crypto';
import { encodeFramePlaintext } from '#shared/evidence/frame-plaintext';
import { sealFrame } from '#shared/evidence/seal';
import { TEST_PASS_PHRASE, testRecipient, WRAPPED_TEST_KEY } from '#shared/evidence/testing/recipient';
import { MINUTE_MS } from '#shared/lib/dates';

// The idle lock takes 15 minutes, which the tests pass by moving a fake clock. `vi.waitFor` also
// advances that clock a little while it polls.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const GAME = '0a1b2c3d-0000-4000-8000-00000000abcd';
const OTHER_GAME = '0a1b2c3d-0000-4000-8000-00000000ffff';

/**
 * The player ids matter: a receipt counts for a frame by its player, and the reporter here is p1.
 */
const REPORT = {
  id: 'r1',
  reporter: { id: 'p1', displayName: 'Ash' },
  reported: { id: 'p2', displayName: 'Rook' },
  status: 'PENDING',
  gameId: GAME,
  evidencePurgesAt: '2090-01-01',
  evidenceRequests: [{ side: 'reporter', status: 'uploaded', frameCount: 3 }],
};

/**
 * The leading bytes are the JPEG signature, and the text makes the picture distinct. Equal texts
 * give equal hashes, which is how a duplicate is made.
 */
const pictureOf = (text: string): Bytes => new Uint8Array([0xff, 0xd8, 0xff, ...utf8Bytes(text)]);

/** The head of a picture that claims to be 23,000 pixels high and wide. */
const HUGE = new Uint8Array([0xff, 0xd8, 0xff, 0xc0, 0x00, 0x11, 0x08, 0x59, 0xd8, 0x59, 0xd8]);

/**
 * Seals one frame for the test key. `gameId` goes into the encrypted header, so it can differ from
 * that of the bundle around it.
 */
async function frame(seq: number, picture: string | Bytes, gameId = GAME) {
  const { publicKey, keyId } = await testRecipient();
  const header = { v: 1 as const, gameId, seq, capturedAt: seq * 1000, label: `shot ${seq}` };
  return sealFrame(
    publicKey,
    keyId,
    encodeFramePlaintext(header, typeof picture === 'string' ? pictureOf(picture) : picture),
  );
}

interface Setting {
  bundles: Record<string, Bytes | number>;
  context?: object;
  role?: 'admin' | 'moderator';
  answers?: Record<string, Answer>;
}

/**
 * Opens the report with one evidence request for each key of `bundles`. A number in place of bytes
 * makes that download fail with this status. `context` adds to the context answer, while an entry
 * in `answers` replaces a whole answer.
 */
async function openReport({ bundles, context = {}, role = 'admin', answers = {} }: Setting) {
  // The side doubles as the evidence id, so the download path ends in "reporter" or "reported",
  // and `apiBinary` finds the bundle by that last segment.
  const requests = Object.keys(bundles).map((side) => ({ side, evidenceId: side }));
  const console = await mountedConsole(
    {
      'GET /admin/reports?status=PENDING&page=1': { reports: [REPORT], total: 1 },
      'GET /admin/evidence-key': { wrapped: WRAPPED_TEST_KEY },
      'GET /admin/reports/r1/context': { requests, ...context },
      ...answers,
    },
    'reports',
    {
      role,
      async apiBinary(path) {
        const found = bundles[path.split('/').at(-1) ?? ''];
        if (typeof found === 'number') return { ok: false, status: found, data: null };
        return { ok: true, status: 200, data: found ?? null };
      },
    },
  );
  const { root, press } = console;
  // The panel belongs to an opened report, so its head is clicked before a test can unlock
  // anything.
  root.querySelector<HTMLElement>('.qlmr-oh-case__head')?.click();
  return {
    ...console,
    async unlock(passPhrase = TEST_PASS_PHRASE) {
      await enter(root, 'Evidence passphrase', passPhrase);
      await press('Open evidence');
    },
    /** Waits until the status line shows this text. */
    says: (text: string) =>
      vi.waitFor(() =>
        expect(root.querySelector('.qlmr-oh-evidence .qlmr-form-message')?.textContent).toBe(text),
      ),
    captions: () => [...root.querySelectorAll('figcaption')].map((one) => one.textContent?.trim()),
  };
}

test('distinguishes verified frames from late, duplicate and modified ones', async () => {
  const sound = [await frame(0, 'table'), await frame(1, 'late'), await frame(2, 'table')];
  // `slice` copies the sealed bytes, and flipping the lowest bit of the last one is enough to make
  // decryption fail.
  const damaged = (await frame(3, 'dice')).slice();
  damaged[damaged.length - 1] = (damaged.at(-1) ?? 0) ^ 1;
  // The first hash is in upper case and must match all the same. The second is right for frame 1
  // but comes from p2, while the frame is the reporter's, so it must not verify it. Frame 2
  // repeats the picture of frame 0 and has no receipt.
  const receipts = [
    { playerId: 'p1', seq: 0, sha256: (await sha256Hex(pictureOf('table'))).toUpperCase() },
    { playerId: 'p2', seq: 1, sha256: await sha256Hex(pictureOf('late')) },
  ];
  const { unlock, says, captions, text, root } = await openReport({
    bundles: {
      reporter: encodeBundle(GAME, [
        ...sound,
        damaged,
        await frame(4, 'cat', OTHER_GAME),
        await frame(5, HUGE),
      ]),
      reported: encodeBundle(OTHER_GAME, []),
    },
    context: { receipts, chat: [{ displayName: 'Ash', text: 'Show me your dice' }] },
  });
  await unlock();
  await says('Evidence opened.');
  // Each caption starts with a local date, which depends on the time zone, so everything before
  // "shot" is cut off. Rejected frames have no label and stay as they are. The last line stands
  // for the whole bundle of the reported player, which names the other game.
  expect(captions().map((caption) => caption?.replace(/^.*shot/, 'shot'))).toEqual([
    'shot 0 ✔ Verified',
    'shot 1 ⚠ Unverified',
    'shot 2 ⚠ Duplicate',
    'Frame rejected (decrypt failed (decrypt_failed))',
    'Frame rejected (game mismatch)',
    'Frame rejected (too many pixels)',
    'Frame rejected (bundle is for a different game)',
  ]);
  expect(text()).toContain('Reporter: Ash');
  expect(text()).toContain('Show me your dice');
  // The passphrase must not stay in the field after it was sent.
  expect(root.querySelector<HTMLInputElement>('[type="password"]')?.value).toBe('');
});

test('if the evidence of one player fails to load, that of the other is shown', async () => {
  const { unlock, says, text } = await openReport({
    bundles: { reporter: encodeBundle(GAME, [await frame(0, 'table')]), reported: 500 },
  });
  await unlock();
  await says('Evidence opened, but one side could not be loaded.');
  expect(text()).toContain('Could not download the reported evidence bundle (500)');
});

test.each([
  ['', undefined, 'Enter the evidence passphrase.'],
  ['a guess', undefined, 'Could not unlock the key. Check the passphrase.'],
  ['a guess', 503, 'Evidence key not configured'],
])('the passphrase "%s" with the key answer %s shows "%s"', async (passPhrase, status, complaint) => {
  // Without a status the key answer is the valid wrapped key, so the second case fails at
  // unwrapping and the third at loading.
  const answers = { 'GET /admin/evidence-key': status ?? { wrapped: WRAPPED_TEST_KEY } };
  const { unlock, says } = await openReport({ bundles: {}, answers });
  await unlock(passPhrase);
  await says(complaint);
});

test('asks for the passphrase again after an absence or after another report was opened', async () => {
  const { unlock, says, captions, press, root } = await openReport({
    bundles: { reporter: encodeBundle(GAME, [await frame(0, 'table')]) },
  });
  await unlock();
  await says('Evidence opened.');
  await press('Close evidence');
  // Closing the evidence keeps the key, so an empty passphrase is enough to open it again.
  await unlock('');
  await says('Evidence opened.');

  // The movement after 14 minutes restarts the count. After 14 more the evidence is still open,
  // although 28 have passed in total, and one further minute completes the 15 since the movement.
  await vi.advanceTimersByTimeAsync(14 * MINUTE_MS);
  root.querySelector('figure')?.dispatchEvent(new Event('pointermove', { bubbles: true }));
  await vi.advanceTimersByTimeAsync(14 * MINUTE_MS);
  expect(captions()).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  await says('Locked after 15 minutes idle. Enter the passphrase to open again.');
  expect(captions()).toHaveLength(0);

  await unlock();
  await says('Evidence opened.');
  // The first click closes the report and the second opens it again. That forgets the key, so this
  // time an empty passphrase is refused.
  const head = root.querySelector<HTMLElement>('.qlmr-oh-case__head');
  head?.click();
  head?.click();
  await unlock('');
  await says('Enter the evidence passphrase.');
});

test.each([
  ['another section is opened', ({ go }) => go('admin', 'logs')],
  ['the hub is closed', ({ unmount }) => unmount()],
] as const satisfies [string, (page: Awaited<ReturnType<typeof openReport>>) => void][])(
  'no picture stays in memory when %s',
  async (_, leave) => {
    const page = await openReport({
      bundles: { reporter: encodeBundle(GAME, [await frame(0, 'table'), await frame(1, 'dice')]) },
    });
    await page.unlock();
    await page.says('Evidence opened.');
    // The addresses are collected beforehand, because the images may be gone from the page once it
    // is left.
    const pictures = [...page.root.querySelectorAll('img')].map(({ src }) => src);
    // The spy may remain from the preceding case, so its earlier calls are cleared.
    const revoke = vi.spyOn(URL, 'revokeObjectURL').mockClear();
    leave(page);
    expect(pictures).toHaveLength(2);
    // Nothing is awaited after leaving, so the release has to happen at once. The comparison also
    // shows that each address is released exactly once.
    expect(revoke.mock.calls.flat()).toEqual(pictures);
  },
);

test('evidence that arrives after the report was closed is not shown', async () => {
  const late = lateAnswer();
  const { unlock, captions, root, text, requests } = await openReport({
    bundles: { reporter: encodeBundle(GAME, [await frame(0, 'table')]) },
    answers: { 'GET /admin/reports/r1/context': late.answer },
  });
  await unlock();
  // The report must be closed while the context is still loading, so the test waits until that
  // request has gone out.
  await vi.waitFor(() => expect(requests).toContain('GET /admin/reports/r1/context'));
  const head = root.querySelector<HTMLElement>('.qlmr-oh-case__head');
  head?.click();
  head?.click();
  await late.come({ requests: [{ side: 'reporter', evidenceId: 'reporter' }] });
  expect(captions()).toHaveLength(0);
  expect(text()).not.toContain('Opening');
});

// `loads` counts requests for the report list: one when the page opens, and a second after a
// successful deletion. A refused deletion doesn't reload the list, but the frames are gone from
// the panel in both cases.
test.each([
  [204, 'Evidence deleted.', 2],
  [403, 'Could not delete the evidence (403)', 1],
])('deleting evidence with the answer %i shows "%s"', async (status, said, loads) => {
  const page = await openReport({
    bundles: { reporter: encodeBundle(GAME, [await frame(0, 'table')]) },
    answers: { 'DELETE /admin/reports/r1/evidence': status },
  });
  await page.unlock();
  await page.says('Evidence opened.');
  await page.press('Delete evidence now');
  expect(await page.agree()).toBe('Delete the evidence for this report now? This cannot be undone.');
  await page.says(said);
  expect(page.captions()).toEqual([]);
  expect(page.requests.filter((one) => one.startsWith('GET /admin/reports?'))).toHaveLength(loads);
});

test('evidence that is closed while it is being reopened stays closed, and can be opened again', async () => {
  const late = lateAnswer();
  // The first and third openings are answered at once; the second hangs until `late.come`. Any
  // further request would get a 500.
  const contexts = [{}, late.answer, {}];
  const page = await openReport({
    bundles: {},
    answers: { 'GET /admin/reports/r1/context': () => contexts.shift() ?? 500 },
  });
  await page.unlock();
  await page.says('No frames were uploaded for this report.');
  await page.unlock('');
  // Closing has to work while the second opening is pending. Its late answer must not replace
  // "Evidence closed.", yet must free the panel for the third opening.
  await page.press('Close evidence');
  await late.come({});
  await page.says('Evidence closed.');
  await page.unlock('');
  await page.says('No frames were uploaded for this report.');
});

// Moderators still see the state of the upload from the report itself, but not the form to open
// it.
test('moderators see no evidence', async () => {
  const { text } = await openReport({ bundles: {}, role: 'moderator' });
  expect(text()).toContain('Reporter: uploaded (3 frames)');
  expect(text()).not.toContain('Evidence passphrase');
});
