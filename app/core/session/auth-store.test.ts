/*
 * Runs the auth store against a faked service, from signing in and restarting to deleting the
 * account. A test first sets the answers of the service and then loads a fresh copy of the store,
 * which reads the session from the device as a starting client does. Several copies can exist at
 * once and act as windows that share `localStorage` and exchange messages. Most state is checked
 * after `settled` or `vi.waitFor`, because the store also sends requests that its actions don't
 * wait for.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { fakeService, refusal } from '../testing/fake-service';

const PLAYER = { id: 'p1', displayName: 'Rolf', tosVersion: '1.8', emailVerified: true };
const SIGNED_IN = { token: 't1', player: PLAYER };
/**
 * The answer to the account request. Compared with the answer to signing in, it adds the fields
 * below, so finding them in the state proves that the second request was applied.
 */
const ME = {
  ...PLAYER,
  email: 'rolf@mail.example',
  postalCode: '12345',
  birthDateSet: true,
  themePreference: 'dark',
};
const UNAVAILABLE = 'Server unavailable — check your connection';

const openWindows = new Set<BroadcastChannel>();
// Replaced before any store is loaded, so that the channels opened by every copy are collected and
// can be closed later.
vi.stubGlobal(
  'BroadcastChannel',
  class extends BroadcastChannel {
    constructor(name: string) {
      super(name);
      openWindows.add(this);
    }
  },
);

/** The store as another window of the client would load it. */
async function openWindow() {
  // Without the reset, the import would return the copy that is already loaded. Older copies keep
  // running with their own state.
  vi.resetModules();
  const { useAuthStore } = await import('./auth-store');
  return useAuthStore;
}

/** Restarts the client: only values stored on the device remain. */
function start() {
  // An old copy that still listened could hand its session to the new one, and a session that
  // isn't remembered would seem to survive the restart.
  for (const channel of openWindows) channel.close();
  openWindows.clear();
  return openWindow();
}

/** Waits for requests that the store sends in the background. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(() => {
  localStorage.clear();
  // With no answers given, each request fails like one on a lost connection, until a test sets its
  // own answers.
  fakeService({});
});

describe('signing in', () => {
  test("a remembered session survives a restart, and the account's data is applied", async () => {
    const requests = fakeService({ 'POST /api/auth/login': SIGNED_IN, 'GET /api/auth/me': ME });
    const first = await start();
    await first.getState().login('rolf', 'secret');
    // `login` resolves before the account is loaded, and the postal code, birth date flag and
    // theme come from that later answer.
    await settled();
    expect(first.getState()).toMatchObject({
      isAuthenticated: true,
      isLoading: false,
      displayName: 'Rolf',
      role: 'user',
      postalCode: '12345',
      birthDateSet: true,
      themePreference: 'dark',
    });
    expect(document.documentElement.dataset.theme).toBe('dark');
    // The sign-in request itself is sent without a token.
    expect(requests[0]).toMatchObject({
      body: { username: 'rolf', password: 'secret' },
      authorization: null,
    });

    const second = await start();
    // The stored token is available at once, but the player doesn't count as signed in until
    // `checkAuth` has confirmed it.
    expect(second.getState()).toMatchObject({ isInitializing: true, isAuthenticated: false, token: 't1' });
    await second.getState().checkAuth();
    expect(second.getState()).toMatchObject({
      isInitializing: false,
      isAuthenticated: true,
      email: ME.email,
    });
  });

  test("fields that the account's answer leaves out are kept", async () => {
    const player = { ...PLAYER, canReport: false };
    // The account answer has only an id. The missing fields must not replace `emailVerified` and
    // `canReport`, which came with the sign-in.
    fakeService({ 'POST /api/auth/login': { token: 't1', player }, 'GET /api/auth/me': { id: 'p1' } });
    const { getState } = await start();
    await getState().login('rolf', 'secret');
    await settled();
    expect(getState()).toMatchObject({ emailVerified: true, canReport: false });
  });

  test("a theme chosen before the account is loaded isn't replaced", async () => {
    // Receives the `resolve` function of the pending account request, so that the test decides
    // when the answer arrives.
    let tell = (_account: object) => {};
    fakeService({
      'POST /api/auth/login': SIGNED_IN,
      'GET /api/auth/me': () => new Promise((resolve) => (tell = resolve)),
      'PATCH /api/players/p1': {},
    });
    const { getState } = await start();
    // Imported after `start`, which resets the modules, to get the same copy of the theme store
    // that the auth store uses.
    const { useThemeStore } = await import('../theme/theme-store');
    await getState().login('rolf', 'secret');
    await useThemeStore.getState().set('light');
    // The account says "dark", but the player has chosen "light" in the meantime. Only the theme
    // is skipped, and the e-mail address from the same answer is applied.
    tell(ME);
    await settled();
    expect(getState()).toMatchObject({ email: ME.email, themePreference: 'light' });
    expect(useThemeStore.getState().theme).toBe('light');
  });

  test("a session that isn't remembered ends with the restart", async () => {
    const requests = fakeService({ 'POST /api/auth/login': SIGNED_IN, 'GET /api/auth/me': ME });
    const store = await start();
    await store.getState().login('rolf', 'secret', false);
    // The token isn't stored on the device, but requests of the running client still carry it.
    await store.getState().refreshEmailVerified();
    expect(requests.at(-1)?.authorization).toBe('Bearer t1');

    const next = await start();
    await next.getState().checkAuth();
    expect(next.getState()).toMatchObject({ isInitializing: false, isAuthenticated: false, token: null });
    // The player's id has to disappear along with the token, or the next start would show an id
    // without a session.
    expect(localStorage.getItem('vyr_playerId')).toBeNull();
  });

  test.each([
    ['the error text of the service', refusal(401, { error: 'Wrong password' }), 'Wrong password'],
    ['the default text if the service sends none', new Response('<html>', { status: 502 }), 'Login failed'],
    ['the default text if there is no token', {}, 'Login failed'],
    [
      'the default text if there is no restore token',
      { code: 'ACCOUNT_PENDING_DELETION', restoreToken: '' },
      'Login failed',
    ],
    ['the text for a lost connection if there is no response', undefined, UNAVAILABLE],
    [
      'the text for a lost connection if the service forwards an internal error',
      refusal(502, { error: 'fetch failed' }),
      UNAVAILABLE,
    ],
  ])('fails with %s', async (_case, answer, error) => {
    // A case without an answer leaves the service without one for signing in. `login` resolves
    // even when it fails, so the error is read from the state.
    fakeService(answer ? { 'POST /api/auth/login': answer } : {});
    const store = await start();
    await store.getState().login('rolf', 'secret');
    expect(store.getState()).toMatchObject({ error, isLoading: false, isAuthenticated: false });
  });

  test('very long tokens are accepted', async () => {
    const token = 'x'.repeat(4000);
    fakeService({ 'POST /api/auth/login': { ...SIGNED_IN, token } });
    const { getState } = await start();
    await getState().login('rolf', 'secret');
    expect(getState().getToken()).toBe(token);
  });

  test('an account that is scheduled for deletion can be restored, once', async () => {
    const deletesOn = '2026-03-05T12:00:00Z';
    const requests = fakeService({
      'POST /api/auth/login': { code: 'ACCOUNT_PENDING_DELETION', restoreToken: 'r1', deletesOn },
      'POST /api/auth/restore-account': SIGNED_IN,
    });
    const { getState } = await start();
    // The player chose not to be remembered. The choice has to last through the restoring, which
    // is why no token may be in `localStorage` at the end.
    await getState().login('rolf', 'secret', false);
    expect(getState()).toMatchObject({ isAuthenticated: false, pendingRestore: { deletesOn } });
    await getState().restoreAccount();
    expect(requests[1]?.body).toEqual({ restoreToken: 'r1' });
    expect(getState()).toMatchObject({ isAuthenticated: true, pendingRestore: null });
    expect(localStorage.getItem('vyr_authToken')).toBeNull();

    // The restore token was used up by the first restoring, so another call ends with an error
    // text instead of a second sign-in.
    getState().logout();
    await getState().restoreAccount();
    expect(getState().error).toBe('This restore link is invalid or has expired.');
  });

  test('a late answer to a cancelled attempt is ignored', async () => {
    let restore = (_answer: object) => {};
    fakeService({
      'POST /api/auth/login': { code: 'ACCOUNT_PENDING_DELETION', restoreToken: 'r1' },
      'POST /api/auth/restore-account': () => new Promise((resolve) => (restore = resolve)),
    });
    const { getState } = await start();
    await getState().login('rolf', 'secret');
    const restoring = getState().restoreAccount();
    // Cancelling while the request is pending ends the loading state immediately. The answer that
    // arrives afterwards contains a valid session, and it still must not sign the player in.
    getState().cancelRestore();
    expect(getState()).toMatchObject({ isLoading: false, pendingRestore: null });

    restore(SIGNED_IN);
    await restoring;
    expect(getState().isAuthenticated).toBe(false);
  });
});

test('all windows share the session without storing it', async () => {
  fakeService({ 'POST /api/auth/login': SIGNED_IN, 'GET /api/auth/me': ME });
  const first = await start();
  await first.getState().login('rolf', 'secret', false);
  const second = await openWindow();
  // The second window gets the session by message, which takes a moment, so the check is repeated
  // until it has arrived.
  await vi.waitFor(async () => {
    await second.getState().checkAuth();
    expect(second.getState()).toMatchObject({ isAuthenticated: true, playerId: 'p1' });
  });
  expect(localStorage.getItem('vyr_authToken')).toBeNull();

  // Signing out in one window ends the session in the other without any call there. The sign-in
  // that follows goes the opposite way, from the second window to the first.
  first.getState().logout();
  await vi.waitFor(() => expect(second.getState()).toMatchObject({ isAuthenticated: false, token: null }));
  await second.getState().login('rolf', 'secret');
  await vi.waitFor(async () => {
    await first.getState().checkAuth();
    expect(first.getState().isAuthenticated).toBe(true);
  });
});

test("if a remembered session can't be confirmed, the next player to sign in sees nothing of that player", async () => {
  localStorage.setItem('vyr_authToken', 't1');
  localStorage.setItem('vyr_playerId', 'p1');
  const { getState } = await start();
  // Imported after `start`, so that the draft is written through the module copy that the store
  // uses.
  const { storedText } = await import('#modules/kit/device/stored-value');
  storedText('player', 'draft').write('My secret');
  // No answer is set, so the session of "p1" is neither confirmed nor refused, and the draft of
  // that player remains on the device.
  await getState().checkAuth();
  fakeService({ 'POST /api/auth/login': { token: 't2', player: { ...PLAYER, id: 'p2' } } });
  await getState().login('bea', 'secret');
  // The new player is "p2", so the values stored for "p1" have to be gone once the sign-in is
  // done.
  expect(localStorage.getItem('draft')).toBeNull();
  expect(getState()).toMatchObject({ isAuthenticated: true, playerId: 'p2' });
});

test('signing up sends the chosen values and starts onboarding', async () => {
  const requests = fakeService({ 'POST /api/auth/register': { token: 't1', player: { id: 'p1' } } });
  // A previous player has completed onboarding on this device. A new account must go through it
  // nevertheless.
  localStorage.setItem('vyr_onboarding_complete', 'true');
  const { getState } = await start();
  const register = (postalCode: string) =>
    getState().register('rolf', 'rolf@mail.example', 'secret', true, postalCode, '2000-02-29', 'dark');

  // A wrong postal code is found before anything is sent, hence the empty list of requests.
  await register('123');
  expect(getState().error).toBe('Enter a 5-digit US ZIP code (or ZIP+4)');
  expect(requests).toEqual([]);

  // Only the first five digits are sent: "12345-6789" becomes "12345".
  await register('12345-6789');
  expect(requests[0]?.body).toMatchObject({ postalCode: '12345', theme: 'dark', acceptedTos: true });
  // The answer contains just a token and an id. The eligibility follows from the birth date that
  // was entered, and the accepted version and the theme also come from the client.
  expect(getState()).toMatchObject({
    isNewUser: true,
    hasCompletedOnboarding: false,
    webcamEligible: true,
    tosVersion: '1.8',
    themePreference: 'dark',
  });
  expect(getState().needsTosAcceptance()).toBe(false);
});

test("if the answer to signing up was lost, a second try signs in, but never into another player's account", async () => {
  const { getState } = await start();
  const register = () => getState().register('rolf', 'rolf@mail.example', 'secret', true, '', '2000-02-29');
  const isTaken = { 'POST /api/auth/register': refusal(409, { error: 'That username is taken.' }) };
  // Signing in with these credentials would work, but no earlier attempt was lost, so the name
  // belongs to somebody else and the refusal stands.
  fakeService({ ...isTaken, 'POST /api/auth/login': SIGNED_IN });
  await register();
  expect(getState()).toMatchObject({ isAuthenticated: false, error: 'That username is taken.' });

  // This attempt gets no answer, so the account may or may not exist now. From here on, a taken
  // name makes the store try to sign in.
  fakeService({});
  await register();
  // When that sign-in is refused too, the player sees the error about the name and not the one
  // about the password, which they never tried to sign in with.
  fakeService({ ...isTaken, 'POST /api/auth/login': refusal(401, { error: 'Wrong password.' }) });
  await register();
  expect(getState()).toMatchObject({ isAuthenticated: false, error: 'That username is taken.' });
  fakeService({ ...isTaken, 'POST /api/auth/login': SIGNED_IN });
  await register();
  // The account is the player's own and new, so onboarding follows as after a normal registration.
  expect(getState()).toMatchObject({ isAuthenticated: true, isNewUser: true, error: null });
});

// The last two columns are the token left on the device and the error shown. Only a refusal in the
// service's own format ends the session. A 403 with an HTML page doesn't come from the service and
// must not sign the player out.
test.each([
  ['a refused session ends', refusal(403, { error: 'Sign in again.' }), null, null],
  ['the 403 of a proxy keeps the session', new Response('<html>', { status: 403 }), 't1', UNAVAILABLE],
  ['a server error is shown and keeps the session', refusal(500), 't1', UNAVAILABLE],
  ['a lost connection is shown and keeps the session', undefined, 't1', UNAVAILABLE],
  [
    'a service that never answers is treated like a lost connection',
    () => new Promise<never>(() => {}),
    't1',
    UNAVAILABLE,
  ],
])('at the start, %s', async (_case, answer, token, error) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const patience = new AbortController();
  // The signal of the test replaces the timeout, so the case without an answer is given up after
  // 100 ms instead of the full waiting time.
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(patience.signal);
  // Otherwise later tests would get this signal, which is aborted by then, for their own requests.
  onTestFinished(() => timeout.mockRestore());
  setTimeout(() => patience.abort(), 100);
  localStorage.setItem('vyr_authToken', 't1');
  fakeService(answer ? { 'GET /api/auth/me': answer } : {});
  const { getState } = await start();
  await getState().checkAuth();
  expect(getState()).toMatchObject({ isInitializing: false, isAuthenticated: false, error });
  expect(localStorage.getItem('vyr_authToken')).toBe(token);
});

describe('once signed in', () => {
  async function signedIn(answers: Parameters<typeof fakeService>[0]) {
    // The answers of the test come last, so that a test can also replace the one to signing in.
    fakeService({ 'POST /api/auth/login': SIGNED_IN, ...answers });
    const store = await start();
    await store.getState().login('rolf', 'secret');
    // Lets the account request that follows a sign-in finish, so that it can't change the state in
    // the middle of a test.
    await settled();
    return store;
  }

  test('the player is asked for new terms until they accept them', async () => {
    const { getState } = await signedIn({
      'GET /api/legal/version': { version: '1.9' },
      'POST /api/auth/accept-terms': { tosVersion: '1.9' },
    });
    // The player accepted 1.8 and the service now has 1.9. Accepting stores 1.9, and the question
    // is gone.
    expect(getState().needsTosAcceptance()).toBe(true);
    await getState().acceptTerms();
    expect(getState().needsTosAcceptance()).toBe(false);

    // A refusal by the service counts even though the versions match. Signing out clears it,
    // because it belongs to the player.
    getState().markTosRequired();
    expect(getState().needsTosAcceptance()).toBe(true);
    getState().logout();
    expect(getState().needsTosAcceptance()).toBe(false);
  });

  test.each([
    ['1.7', true],
    ['1.8', false],
    ['1.10', true],
    [null, true],
  ])(
    'without a version from the service, a player who accepted %s is asked for the terms: %s',
    async (tosVersion, isAsked) => {
      // The request for the current version has no answer here, so the client falls back on a
      // version it knows itself. Of the four values, only 1.8 satisfies it.
      const { getState } = await signedIn({
        'POST /api/auth/login': { token: 't1', player: { ...PLAYER, tosVersion } },
      });
      expect(getState().needsTosAcceptance()).toBe(isAsked);
    },
  );

  test('an answer that arrives after signing out is ignored', async () => {
    const { getState } = await signedIn({});
    fakeService({
      'GET /api/auth/me': () => {
        // Signs out after the request was sent and before its answer is returned, so the answer
        // belongs to a session that has ended.
        getState().logout();
        return ME;
      },
    });
    expect(await getState().refreshEmailVerified()).toBe(false);
    expect(getState()).toMatchObject({ email: null, emailVerified: null, isAuthenticated: false });
  });

  test('deleting the account requires the password, signs out and leaves a notice', async () => {
    // The faked service compares the exact text of the body, so the confirmation word and the
    // order of the fields matter.
    const { getState } = await signedIn({
      'POST /api/me/delete-account': ({ body }) =>
        JSON.stringify(body) === '{"password":"secret","confirm":"DELETE"}'
          ? { ok: true, deletesOn: '2026-03-05T12:00:00Z' }
          : refusal(403, { code: 'BAD_PASSWORD' }),
    });
    expect(await getState().deleteAccount('wrong')).toEqual({ ok: false, error: 'Incorrect password.' });
    expect(getState().isAuthenticated).toBe(true);
    expect(await getState().deleteAccount('secret')).toEqual({ ok: true });
    // Signing out clears the player's data, but the notice with the day of the deletion has to
    // remain for the sign-in page.
    expect(getState()).toMatchObject({
      isAuthenticated: false,
      deletionNotice: { deletesOn: '2026-03-05T12:00:00Z' },
    });
    expect(localStorage.getItem('vyr_authToken')).toBeNull();
  });

  test.each([
    [refusal(429), { ok: false, status: 429, error: 'Too many attempts. Try again later.' }],
    [refusal(400, { error: 'No such day' }), { ok: false, status: 400, error: 'No such day' }],
    [undefined, { ok: false, status: 0, error: 'Server unavailable. Check your connection.' }],
    [{ webcamEligible: false }, { ok: true }],
  ])('submitting a date of birth when the service answers %j', async (answer, result) => {
    // In the failing cases `birthDateSet` is still undefined and not false, so the refusal is
    // reported without loading the account again.
    const { getState } = await signedIn(answer ? { 'POST /api/me/birth-date': answer } : {});
    expect(await getState().submitBirthDate('2010-01-01')).toEqual(result);
    // A failed attempt must leave the flag unknown. Otherwise webcam play would be blocked or
    // opened without an answer of the service.
    expect(getState().webcamEligible).toBe(result.ok ? false : undefined);
    getState().logout();
    // Without a token, the 401 comes from the store itself.
    expect(await getState().submitBirthDate('2010-01-01')).toMatchObject({ status: 401 });
  });

  test('if the answer to a date of birth was lost, the next refusal counts as success', async () => {
    const { getState, setState } = await signedIn({
      'POST /api/me/birth-date': refusal(409),
      'GET /api/auth/me': { ...ME, webcamEligible: true },
    });
    // Loading the account at sign-in has already set the flags. They are put back to what a client
    // knows that missed the answer: the date isn't set. The 409 then makes the store load the
    // account, which says that it is.
    setState({ birthDateSet: false, webcamEligible: false });
    expect(await getState().submitBirthDate('1990-01-01')).toEqual({ ok: true });
    expect(getState()).toMatchObject({ birthDateSet: true, webcamEligible: true });
  });

  test('other modules are notified of changes to the session and can read the consent', async () => {
    const store = await signedIn({ 'GET /api/auth/me': { ...ME, safetyCaptureConsentVersion: '2' } });
    // Imported after the sign-in, so that it reads the copy of the store created there.
    const consent = await import('./safety-consent');
    const heard = vi.fn();
    consent.onSessionChange(heard);
    expect([consent.isSignedIn(), consent.currentConsentVersion()]).toEqual([true, '2']);
    consent.setConsentVersion('3');
    store.getState().logout();
    store.getState().clearError();
    // The new consent version and signing out count as changes. `clearError` touches nothing that
    // the listeners are told about, so there is no third call.
    expect(heard).toHaveBeenCalledTimes(2);
    expect([consent.isSignedIn(), await consent.refreshConsent()]).toEqual([false, false]);
  });
});
