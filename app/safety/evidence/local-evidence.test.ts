/*
 * Checks the results of withdrawing the consent and of deleting captures, and that a refused
 * action leaves everything as it was. The capture session and the record of captured games are the
 * real ones, while the service, the consent provider and the desktop bridge are fakes. What was
 * deleted shows in the calls to deleteAll and deleteGame.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { setSafetyConsentProvider } from '../../core/session/safety-consent';
import { beginSession, endSession } from '../../core/session/session';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { startSafetyCapture, stopSafetyCapture } from './capture-session';
import { deleteAllLocalEvidence, withdrawSafetyConsent } from './local-evidence';

const PENDING = 'GET /api/evidence-requests/pending';
const WITHDRAW = 'DELETE /api/me/safety-capture-consent';

const setConsentVersion = vi.fn();
setSafetyConsentProvider({
  consentVersion: () => '1',
  isAuthenticated: () => true,
  setConsentVersion,
  refreshConsent: async () => true,
});

const deleteAll = vi.fn();
const deleteGame = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // A frame of null counts as not stored, so no receipts are sent in these tests.
  vi.stubGlobal('desktopBridge', {
    capture: { deleteAll, deleteGame, frame: async () => null },
  });
});

describe('withdrawing the consent', () => {
  test('deletes the captures', async () => {
    fakeService({ [PENDING]: [], [WITHDRAW]: new Response(null, { status: 204 }) });
    expect(await withdrawSafetyConsent()).toEqual({ kind: 'done' });
    expect(setConsentVersion.mock.calls).toEqual([[null]]);
    expect(deleteAll).toHaveBeenCalledOnce();
  });

  // Ends the session while the list of requests is being loaded, before the withdrawal could be
  // sent.
  const signOutMeanwhile = () => {
    endSession();
    return [];
  };

  // Without a list, or with an invalid entry in it, the result is "blocked". A 409 only means
  // "in_match" if its body has that code; with an empty body it is a "server_error", like a
  // withdrawal that gets no proper answer.
  test.each<{ kind: string; answers: Parameters<typeof fakeService>[0] }>([
    { kind: 'blocked', answers: {} },
    { kind: 'blocked', answers: { [PENDING]: [{}] } },
    { kind: 'in_match', answers: { [PENDING]: [], [WITHDRAW]: refusal(409, { code: 'IN_MATCH' }) } },
    { kind: 'server_error', answers: { [PENDING]: [], [WITHDRAW]: new Response('', { status: 409 }) } },
    { kind: 'server_error', answers: { [PENDING]: [] } },
    { kind: 'blocked', answers: { [PENDING]: signOutMeanwhile } },
  ])('has the result "$kind" and changes nothing ($#)', async ({ kind, answers }) => {
    const requests = fakeService(answers);
    expect(await withdrawSafetyConsent()).toEqual({ kind });
    // The order matters here: the account must not lose its consent while evidence is still owed.
    if (kind === 'blocked') expect(requests.map(({ call }) => call)).not.toContain(WITHDRAW);
    expect(setConsentVersion).not.toHaveBeenCalled();
    expect(deleteAll).not.toHaveBeenCalled();
  });
});

test('the player can delete their captures, except during a match', async () => {
  fakeService({ [PENDING]: [] });
  await startSafetyCapture('game', 'HEARTH', () => {});
  expect(await deleteAllLocalEvidence()).toEqual({ kind: 'in_match' });
  expect(deleteAll).not.toHaveBeenCalled();
  stopSafetyCapture();
  expect(await deleteAllLocalEvidence()).toEqual({ kind: 'done' });
  expect(deleteAll).toHaveBeenCalledOnce();

  // The list of requests can't be loaded now, so nothing may be deleted.
  fakeService({});
  expect(await deleteAllLocalEvidence()).toEqual({ kind: 'blocked' });
  // Without the bridge the result is "error", before any request is made.
  vi.stubGlobal('desktopBridge', undefined);
  expect(await deleteAllLocalEvidence()).toEqual({ kind: 'error' });
});

test('captures of other players on the same computer are kept', async () => {
  fakeService({ [PENDING]: [], [WITHDRAW]: new Response(null, { status: 204 }) });
  // The game is recorded for whoever is signed in when the capture starts, so the session has to
  // begin first.
  const play = async (playerId: string, game: string) => {
    beginSession({ token: playerId, playerId, remember: false });
    await startSafetyCapture(game, 'HEARTH', () => {});
    stopSafetyCapture();
  };
  await play('reported', 'game-a');
  await play('next', 'game-b');
  expect(await deleteAllLocalEvidence()).toEqual({ kind: 'done' });
  expect(await withdrawSafetyConsent()).toEqual({ kind: 'done' });
  // The game of "reported" remains, so only "game-b" is deleted by its ID. The withdrawal
  // afterwards finds no more games of "next" and adds no call.
  expect(deleteGame.mock.calls).toEqual([['game-b']]);
  expect(deleteAll).not.toHaveBeenCalled();

  // Now the only recorded game belongs to the signed-in player, so everything can be deleted at
  // once.
  beginSession({ token: 'reported', playerId: 'reported', remember: false });
  expect(await deleteAllLocalEvidence()).toEqual({ kind: 'done' });
  expect(deleteAll).toHaveBeenCalledOnce();
});
