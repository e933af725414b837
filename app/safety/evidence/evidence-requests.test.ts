/*
 * Checks how the service's list of pending requests decides which captures are marked, purged or
 * released for deletion. A fake service answers by route, and a mocked capture bridge records what
 * the code does to the captures. The module's run state is shared by all tests here, so each test
 * has to let its runs finish.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setSafetyConsentProvider } from '../../core/session/safety-consent';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { afterEvidenceDelivered, pollEvidenceRequests } from './evidence-requests';

const GAME = '0a1b2c3d-0000-4000-8000-00000000abcd';
const REQUEST = '11111111-0000-4000-8000-000000000000';
const PENDING = 'GET /api/evidence-requests/pending';
const UNAVAILABLE = `POST /api/evidence-requests/${REQUEST}/unavailable`;
const WANTED = [{ requestId: REQUEST, gameId: GAME }];

/**
 * The provider reads this on each call, so a test can sign the player out by changing it.
 */
let isAuthenticated: boolean;
setSafetyConsentProvider({
  consentVersion: () => null,
  isAuthenticated: () => isAuthenticated,
  setConsentVersion() {},
  refreshConsent: async () => false,
});

/**
 * The bundle has no frames, so these tests answer the route that reports evidence as unavailable
 * instead of an upload.
 */
const capture = {
  bundle: vi.fn(async () => ({ frameCount: 0, bytes: new Uint8Array(43) })),
  markRequested: vi.fn(async () => true),
  deleteGame: vi.fn(),
  purge: vi.fn(),
};

beforeEach(() => {
  vi.clearAllMocks();
  // Has to run before the bridge is stubbed, because it would remove that stub too.
  vi.unstubAllGlobals();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.stubGlobal('desktopBridge', { capture });
  isAuthenticated = true;
});

// The argument of purge is true only if each listed request was valid and tried. A request ID of
// "x" still marks its game, because the game ID is checked first, but then purges with false. A
// game ID of "../../.." isn't even marked. If the list can't be loaded, as with the cut-off "[" or
// a 500, nothing is purged at all.
test.each([
  { answer: [], marked: 0, purged: [[true]], delivered: true },
  { answer: {}, marked: 0, purged: [[true]], delivered: true },
  { answer: () => new Response('['), marked: 0, purged: [], delivered: false },
  { answer: WANTED, marked: 1, purged: [[true]], delivered: true },
  { answer: [null, ...WANTED], marked: 1, purged: [[false]], delivered: false },
  { answer: [{ requestId: 'x', gameId: GAME }], marked: 1, purged: [[false]], delivered: false },
  { answer: [{ requestId: REQUEST, gameId: '../../..' }], marked: 0, purged: [[false]], delivered: false },
  { answer: refusal(500), marked: 0, purged: [], delivered: false },
])(
  'for the pending requests $answer, $marked games are kept and $purged purged',
  async ({ answer, marked, purged, delivered }) => {
    // The refusal with 409 still counts as delivered, as the row with only the valid request
    // shows.
    fakeService({ [PENDING]: answer, [UNAVAILABLE]: refusal(409) });
    await pollEvidenceRequests();
    expect(capture.markRequested).toHaveBeenCalledTimes(marked);
    expect(capture.purge.mock.calls).toEqual(purged);
    // This starts another run, which marks the games again, so the counts are checked before it.
    expect((await afterEvidenceDelivered(async () => 'deleted')).ok).toBe(delivered);
  },
);

test("evidence that could not be sent is kept, and an action that would delete it doesn't run", async () => {
  // The list is answered but the route for unavailable evidence isn't, so sending fails.
  fakeService({ [PENDING]: WANTED });
  const destroy = vi.fn();
  expect(await afterEvidenceDelivered(destroy)).toEqual({ ok: false });
  expect(destroy).not.toHaveBeenCalled();
  // The mark was set before sending was tried, so the frames outlive their expiry until a later
  // run.
  expect(capture.markRequested).toHaveBeenLastCalledWith(GAME, true);
  expect(capture.deleteGame).not.toHaveBeenCalled();
});

test('evidence is sent even if the disk is too full to mark it', async () => {
  capture.markRequested.mockRejectedValueOnce(new Error('ENOSPC'));
  fakeService({ [PENDING]: WANTED, [UNAVAILABLE]: new Response() });
  expect(await afterEvidenceDelivered(async () => 'deleted')).toEqual({ ok: true, value: 'deleted' });
});

test('while nobody is signed in, only expired captures are deleted', async () => {
  isAuthenticated = false;
  const requests = fakeService({ [PENDING]: WANTED });
  await pollEvidenceRequests();
  expect(capture.purge.mock.calls).toEqual([[false]]);
  expect(requests).toEqual([]);
});

test('a secondary window leaves the captures to the main window', async () => {
  // The bridge is still present, so it is the window check alone that prevents the run.
  vi.stubGlobal('name', 'beside');
  const requests = fakeService({ [PENDING]: WANTED });
  await pollEvidenceRequests();
  expect(requests).toEqual([]);
  expect(capture.purge).not.toHaveBeenCalled();
});

test('runs never overlap: polls are combined, and a deletion waits for a run of its own', async () => {
  // Holds one resolver for each unanswered request, so the test decides when a run ends.
  const answers: ((list: object) => void)[] = [];
  const requests = fakeService({ [PENDING]: () => new Promise((resolve) => answers.push(resolve)) });
  const answerNext = async () => {
    await vi.waitFor(() => expect(answers).not.toEqual([]));
    answers.shift()?.([]);
  };
  const destroy = vi.fn(async () => 'deleted');

  const first = pollEvidenceRequests();
  // These two return at once, because a run is active. They only set the same flag, which leads to
  // one more run.
  await pollEvidenceRequests();
  await pollEvidenceRequests();
  const deletion = afterEvidenceDelivered(destroy);
  expect(requests).toHaveLength(1);

  await answerNext();
  await first;
  await answerNext();
  expect(destroy).not.toHaveBeenCalled();
  await answerNext();
  expect(await deletion).toEqual({ ok: true, value: 'deleted' });
  // One for the first poll, one for the two combined polls and one for the deletion.
  expect(requests).toHaveLength(3);
});
