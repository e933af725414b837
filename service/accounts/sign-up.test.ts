/*
 * Tests the way from the sign-up form to a verified address, the password reset, and what an
 * unverified player is kept from. The e-mailed links are read from the service's outbox and then
 * opened with plain `fetch`, as a browser would. Sample players take part wherever somebody else's
 * name, address or session is needed.
 */
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import { outbox } from '../core/outbox';
import { houseBook } from '../houses/house-book';
import { caller, connect, signInAs, startTestService } from '../testing/visitors';

/**
 * A form that is accepted as it stands, so each refusal below is caused by the one field that its
 * case changes.
 */
const FORM = {
  username: 'TidewaterTess',
  email: 'tess@example.com',
  password: 'seven-oceans',
  acceptedTos: true,
  birthDate: '1999-12-31',
  postalCode: '97201-1234',
  theme: 'dark',
};

// The text 'true' doesn't count as agreement, and an undefined date is dropped when the body
// becomes JSON. The three 'taken' cases fail in different checks: an existing username, the
// pattern of erased names, and a name reserved for the service.
test.each([
  [{ username: 'a b' }, 400, 'Username must be 3–30 letters, numbers, _ or -.'],
  [{ acceptedTos: 'true' }, 400, 'Agree to the Terms of Service and Privacy Policy to continue.'],
  [{ birthDate: undefined }, 400, 'Enter your date of birth.'],
  [{ postalCode: 'EC1A' }, 400, 'Enter a 5-digit US ZIP code (or ZIP+4)'],
  [{ username: 'junipervale' }, 409, 'That username is taken.'],
  [{ username: 'deleted_00000000' }, 400, 'That name is taken.'],
  [{ username: 'system' }, 409, 'That name is taken.'],
  [{ email: 'JuniperVale@example.com' }, 409, 'There is an account with that email address already.'],
])('%j is refused', async (change, status, error) => {
  const call = caller(await startTestService());
  expect(await call('POST /api/auth/register', { ...FORM, ...change })).toEqual({ status, body: { error } });
});

test('a new player is signed in at once and confirms their address by the link in the e-mail', async () => {
  const service = await startTestService();
  const { status, body } = await caller(service)('POST /api/auth/register', FORM);
  expect(status).toBe(201);
  const call = caller(service, body.token);
  expect((await call('GET /api/auth/me')).body).toMatchObject({
    displayName: 'TidewaterTess',
    emailVerified: false,
    canReport: false,
    postalCode: '97201',
    themePreference: 'dark',
    webcamEligible: true,
  });

  expect((await call('POST /api/auth/resend-verification')).status).toBe(200);
  // Asking again right away runs into the limit.
  expect((await call('POST /api/auth/resend-verification')).status).toBe(429);
  const links = service
    .use(outbox)
    .sentTo(FORM.email)
    .map(({ link }) => link);
  // One link comes from signing up and one from the first resend; the refused resend sent nothing.
  expect(links).toHaveLength(2);
  expect((await fetch(`${service.origin}/verify-email?token=guess`)).status).toBe(410);
  // The older link still works after a newer one was sent.
  expect((await fetch(links[0] ?? '')).status).toBe(200);
  expect((await call('GET /api/auth/me')).body.emailVerified).toBe(true);
});

test('a forgotten password is replaced through the e-mailed link, which ends old sessions and links', async () => {
  const service = await startTestService();
  const call = caller(service);
  const { account, call: callAsJuniper } = signInAs(service, 'JuniperVale');

  const known = await call('POST /api/auth/forgot-password', { email: account.email });
  // The whole answer must equal the one for a known address, or it would reveal who has an
  // account.
  expect(await call('POST /api/auth/forgot-password', { email: 'nobody@example.com' })).toEqual(known);
  // A second link, to show later that using one ends the other.
  await call('POST /api/auth/forgot-password', { email: account.email });
  const [mail, later] = service.use(outbox).sentTo(account.email);
  const link = new URL(mail?.link ?? '');
  const token = link.searchParams.get('token') ?? '';
  const laterToken = new URL(later?.link ?? '').searchParams.get('token') ?? '';
  // Opening the page only puts the token into the form; it isn't redeemed, so the link can be
  // opened again.
  expect(await (await fetch(link)).text()).toContain(token);

  // Wrong guesses during the reset must not lock the owner out with the new password.
  for (let attempt = 0; attempt < 11; attempt++)
    await call('POST /api/auth/login', { username: 'JuniperVale', password: 'hunter2' });

  // Posts the form as a browser would, with the first link's token unless another is given.
  const save = (password: string, by = token) =>
    fetch(link, { method: 'POST', body: new URLSearchParams({ token: by, password }) });
  // A password that is too short must leave the token usable, which the next line proves.
  expect((await save('short')).status).toBe(400);
  expect((await save('much-longer')).status).toBe(200);
  // The first token is used up by now, and the second was never used but was revoked with the
  // reset.
  expect((await save('another-one')).status).toBe(410);
  expect((await save('another-one', laterToken)).status).toBe(410);

  // The session from before the reset has ended.
  expect((await callAsJuniper('GET /api/auth/me')).status).toBe(401);
  const logIn = { username: 'JuniperVale', password: 'much-longer' };
  // Succeeds despite the eleven wrong guesses, because the reset made the service forget them.
  expect((await call('POST /api/auth/login', logIn)).status).toBe(200);
});

test("a player with an unconfirmed address can't reach other players", async () => {
  const service = await startTestService();
  const { token, call } = signInAs(service, 'NewtAtDawn');
  const { id } = signInAs(service, 'MarloTinderbox').player;
  const [house] = service.use(houseBook).all();
  const refused = { code: 'EMAIL_UNVERIFIED' };
  // The request is passed as the message of `expect`, so a failure names the call that got
  // through.
  for (const [request, content] of [
    ['POST /api/friends/request', { receiverId: id }],
    ['POST /api/conversations', { memberIds: [id] }],
    [`POST /api/groups/${house?.id}/join`, {}],
    ['POST /api/groups', { name: 'New House' }],
  ] as const)
    expect(await call(request, content), request).toMatchObject({ status: 403, body: refused });
  // The same rule must hold for messages over the socket, where the refusal comes back in the
  // acknowledgement instead of as a status.
  const page: Socket = await connect(service, token);
  const said = await page.emitWithAck('chat:group:send', { conversationId: 'any', text: 'Hello' });
  expect(said).toMatchObject({ ok: false, ...refused });
});
