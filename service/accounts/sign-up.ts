/*
 * Registers new players. The form's fields are checked first, then whether the name and the e-mail
 * address are free, and only then are the player and the account created. The new player is signed
 * in at once and receives a link to verify the address.
 */
import { validateBirthDate } from '#shared/account/birth-date';
import { normalizeTheme } from '#shared/account/look';
import { normalizePostalCode } from '#shared/account/postal-code';
import { validateSignup } from '#shared/account/signup-fields';
import type { LoginResponse } from '#shared/api/accounts';
import { textOf } from '#shared/lib/texts';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal, refuseIf } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { termsVersion } from '../legal/terms-version';
import { refuseErasedName } from '../players/erased-players';
import { players } from '../players/players';
import { newAccount } from './account';
import { accounts } from './accounts';
import { emailVerification } from './email-verification';
import { hashPassword } from './passwords';
import { playerNames } from './player-names';
import { sessions } from './sessions';

export function signUp({ http, use }: Ground) {
  const { now } = use(clock);
  const { add, named, withEmail } = use(accounts);
  const { add: addPlayer } = use(players);
  const { requireFree } = use(playerNames);
  const { open } = use(sessions);
  const { sendLink } = use(emailVerification);
  const terms = use(termsVersion);

  http.post('/api/auth/register', async (c) => {
    const body = await bodyFields(c);
    // Reports one problem at a time: the first that the validation lists.
    refuseIf(Object.values(validateSignup(body).errors)[0]);
    refuseIf(validateBirthDate(body.birthDate, now()));
    const postalCode = normalizePostalCode(body.postalCode);
    if (!postalCode.ok) throw new Refusal(400, postalCode.error);

    const username = textOf(body.username).trim();
    const email = textOf(body.email).trim();
    // From here to `add` nothing is awaited, so two requests for the same name can't both pass the
    // checks before one of them is stored.
    refuseErasedName(username);
    if (named(username)) throw new Refusal(409, 'That username is taken.');
    // Also catches names that merely look like another player's or the service's. Null means that
    // no player owns the name yet.
    requireFree(username, null);
    if (withEmail(email)) throw new Refusal(409, 'There is an account with that email address already.');

    // The player is added while this object is built, so all checks must come before it; a later
    // refusal would leave a player without an account.
    const account = newAccount({
      player: addPlayer({ displayName: username }),
      email,
      password: hashPassword(textOf(body.password)),
      tosVersion: terms.current(),
      birthDate: textOf(body.birthDate),
      postalCode: postalCode.value,
      themePreference: normalizeTheme(body.theme),
    });
    add(account);
    // The session below doesn't wait for the address to be verified; calls that reach other
    // players do.
    sendLink(account);
    return c.json<LoginResponse>(open(account), 201);
  });
}
