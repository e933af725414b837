/*
 * Tests the two report buttons together with their dialogs, from the click to the text that the
 * player sees. `fakeService` answers the requests and records them, so the tests can check both
 * what was sent and what was shown. Frame capture and evidence upload are mocked, which leaves the
 * calls to them as the thing to check. The store and the mocks are reset before each test.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { NOBODY } from '../../core/session/auth-state';
import { useAuthStore } from '../../core/session/auth-store';
import { fill, press, submitForm } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { captureEventFrame } from '../evidence/capture-session';
import { uploadEvidence } from '../evidence/upload-evidence';
import { canReportMessage } from './report-message';
import { ReportMessageButton } from './report-message-button';
import { ReportPlayerButton } from './report-player-button';

vi.mock('../evidence/capture-session', () => ({ captureEventFrame: vi.fn() }));
// Resolves to "sent" by default. A test that needs another course overrides it for one call.
vi.mock('../evidence/upload-evidence', () => ({ uploadEvidence: vi.fn(async () => 'sent') }));

// The dialogs are imported through `inPart`, so their parts are loaded once before the tests open
// them.
beforeAll(loadParts);
beforeEach(() => {
  // `canReport` must be set again, because one test turns it off and the store is shared by the
  // whole file.
  useAuthStore.setState({ ...NOBODY, canReport: true });
  // Clears the recorded calls but keeps the default implementations. Without it, the check that
  // nothing was uploaded would see calls of earlier tests.
  vi.clearAllMocks();
});

const dialogText = () => document.querySelector('[role="dialog"]')?.textContent;

// The first row meets all the conditions. Each other row breaks one of them: own message, system
// message, no own id, no sender, no message id.
test.each([
  [{ messageId: 'm1', senderId: 'p2', myId: 'p1' }, true],
  [{ messageId: 'm1', senderId: 'p1', myId: 'p1' }, false],
  [{ messageId: 'm1', senderId: 'p2', myId: 'p1', isSystem: true }, false],
  [{ messageId: 'm1', senderId: 'p2', myId: null }, false],
  [{ messageId: 'm1', myId: 'p1' }, false],
  [{ senderId: 'p2', myId: 'p1' }, false],
])('the message %j can be reported: %s', (message, can) => {
  expect(canReportMessage(message)).toBe(can);
});

test("a player who can't report yet sees the reason", () => {
  useAuthStore.setState({ canReport: false, reportBlockedReason: 'ACCOUNT_TOO_NEW' });
  const { host } = render(<ReportMessageButton source="post" messageId="m1" />);
  const button = host.querySelector('button');
  expect(button?.disabled).toBe(true);
  expect(button?.title).toBe('Accounts can report after 7 days.');
  expect(button?.getAttribute('aria-label')).toBe(
    'Report message unavailable. Accounts can report after 7 days.',
  );
});

// The rows cover where a text comes from. For 404 the service's "No." is replaced by the app's own
// text, while "Say more." for 400 is passed through. A plain 403 asks for a verified email, but
// with the code TOS_REQUIRED the dialog closes, so no text is expected.
test.each([
  [{ duplicate: false }, 'Thanks — a moderator will review it.'],
  [{ duplicate: true }, 'Already reported'],
  [refusal(404, { error: 'No.' }), 'That message is no longer available.'],
  [refusal(429), 'Too many reports. Try again later.'],
  [refusal(403), 'Verify your email to report messages.'],
  [refusal(400, { error: 'Say more.' }), 'Say more.'],
  [refusal(500), 'Could not submit the report.'],
  [() => Promise.reject(new TypeError()), 'Could not submit the report.'],
  [refusal(403, { code: 'TOS_REQUIRED' }), undefined],
])("reporting a message shows the text for the service's answer: %#", async (answer, text) => {
  const requests = fakeService({ 'POST /api/chat/reports': answer });
  render(<ReportMessageButton source="chat" messageId="m1" />);
  await press('Report message');
  // "harassment" has the focus without being chosen, which is why the submit button must still be
  // disabled.
  expect(document.activeElement).toBe(document.querySelector('[value="harassment"]'));
  const submit = document.querySelector<HTMLButtonElement>('[type="submit"]');
  expect(submit?.disabled).toBe(true);
  await act(async () => document.querySelector<HTMLElement>('[value="hate"]')?.click());
  await submitForm();
  // Compares the whole list, so a second request would fail the test as well.
  expect(requests.map(({ body }) => body)).toEqual([{ source: 'chat', messageId: 'm1', reason: 'hate' }]);
  if (text) expect(dialogText()).toContain(text);
  else expect(dialogText()).toBeUndefined();
});

/**
 * Ada is the current player in these tests: `table` passes her id as `myPlayerId`.
 */
const ADA = { id: 'p1', displayName: 'Ada' };
const BEA = { id: 'p2', displayName: 'Bea' };
const CID = { id: 'p3', displayName: 'Cid' };

/**
 * The router is needed because the dialog contains a link to the reported player. Only p3, Cid, is
 * listed as unconfirmed.
 */
function table(players: (typeof ADA)[], gameId?: string) {
  return render(
    <MemoryRouter>
      <ReportPlayerButton
        myPlayerId="p1"
        players={players}
        gameId={gameId}
        gameType="DICE_THRONE"
        cameraUnconfirmedIds={['p3']}
      />
    </MemoryRouter>,
  ).host;
}

test('with one opponent the dialog opens immediately, and the frames of the match are uploaded', async () => {
  const requests = fakeService({ 'POST /api/reports': { id: 'r1', evidenceRequestId: 'e1' } });
  table([ADA, BEA], 'g1');
  await press('Report');
  expect(captureEventFrame).toHaveBeenCalledWith('report');
  await submitForm();
  // The first submit has no reason, so the message appears and the list of requests stays empty.
  expect(dialogText()).toContain('Please select a reason');
  expect(requests).toEqual([]);

  await fill('reason', 'cheating');
  // Three spaces are trimmed to an empty string, so the expected report has no `description`.
  await fill('details', '   ');
  await submitForm();
  const report = { reporterId: 'p1', reportedId: 'p2', gameId: 'g1', reason: 'cheating' };
  expect(requests.map(({ body }) => body)).toEqual([report]);
  expect(uploadEvidence).toHaveBeenCalledWith('e1', 'g1');
  expect(dialogText()).toContain('Report Submitted');
});

test('the dialog can be closed while the frames are being uploaded', async () => {
  fakeService({ 'POST /api/reports': { id: 'r1', evidenceRequestId: 'e1' } });
  // A promise that never settles holds the dialog in the "sending evidence" state. It applies to
  // one call only, so later tests get the default again.
  vi.mocked(uploadEvidence).mockReturnValueOnce(new Promise(() => {}));
  table([ADA, BEA], 'g1');
  await press('Report');
  await fill('reason', 'cheating');
  await submitForm();
  expect(dialogText()).toContain('Sending evidence…');
  await press('Cancel');
  expect(dialogText()).toBeUndefined();
});

test('with several opponents the player chooses one, and without a match no frames are uploaded', async () => {
  fakeService({ 'POST /api/reports': { id: 'r1', evidenceRequestId: 'e1' } });
  // There is no game id here, although the service answers with the evidence request e1. That is
  // what makes the upload not happen.
  table([ADA, BEA, CID]);
  await press('Report');
  await press('Cid');
  expect(dialogText()).toContain("This player didn't confirm their camera areas");
  await fill('reason', 'camera_areas');
  await submitForm();
  expect(dialogText()).toContain('Report Submitted');
  expect(uploadEvidence).not.toHaveBeenCalled();
});

// The 409 replaces the form with an outcome, while the 500 leaves the form open with an error.
test.each([
  [refusal(409), 'Already Reported'],
  [refusal(500), 'Failed to submit report. Please try again.'],
])("a refused report shows the text for the service's answer: %#", async (answer, text) => {
  fakeService({ 'POST /api/reports': answer });
  table([ADA, BEA]);
  await press('Report');
  await fill('reason', 'other');
  await submitForm();
  expect(dialogText()).toContain(text);
});

test('the button is only shown to players at the table, and if there is somebody to report', () => {
  // In the first table Ada is missing, so two of two players remain as candidates. In the second
  // she is alone and no candidate remains.
  expect(table([BEA, CID]).textContent).toBe('');
  expect(table([ADA]).textContent).toBe('');
});
