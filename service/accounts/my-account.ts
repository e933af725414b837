/*
 * Lets signed-in players set their date of birth once and ask for the deletion of their account.
 * Both calls take the account from the session and change that object directly. Deletion only sets
 * a date here; the lookups in accounts erase the account once that date has come.
 */
import { validateBirthDate } from '#shared/account/birth-date';
import { ACCOUNT_DELETION_COPY, ACCOUNT_RESTORE_DAYS, deletionConfirmValid } from '#shared/account/deletion';
import type { AgeAnswer, DeleteAccountAnswer } from '#shared/api/accounts';
import { DAY_MS, MINUTE_MS } from '#shared/lib/dates';
import { textOf } from '#shared/lib/texts';
import { attemptLimit } from '../core/attempt-limit';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal, refuseIf } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { webcamEligible } from './account';
import { passwordMatches } from './passwords';
import { sessions } from './sessions';

/** Calls with which players change their own account after signing up. */
export function myAccount({ http, use }: Ground) {
  const { now } = use(clock);
  const { closeAll, signedIn } = use(sessions);
  const wrongPasswords = attemptLimit(now, { most: 5, withinMs: 15 * MINUTE_MS });

  http.post('/api/me/birth-date', signedIn, async (c) => {
    const { account } = c.var;
    const { birthDate } = await bodyFields(c);
    // Without this, a player refused for their age could simply enter another date.
    if (account.birthDate) throw new Refusal(409, 'Your date of birth is set already.');
    refuseIf(validateBirthDate(birthDate, now()));
    account.birthDate = textOf(birthDate);
    return c.json<AgeAnswer>({ webcamEligible: webcamEligible(account, now()) });
  });

  http.post('/api/me/delete-account', signedIn, async (c) => {
    const { account } = c.var;
    const { password, confirm } = await bodyFields(c);
    // Checked before the attempt is counted, so an incomplete form doesn't use up one of the five
    // attempts in 15 minutes.
    if (!deletionConfirmValid(password, confirm)) throw new Refusal(400, ACCOUNT_DELETION_COPY.confirmPrompt);
    // Each attempt counts before its password is compared, so that guesses beyond the limit learn
    // nothing. The right password then clears the count, and earlier typing errors no longer
    // matter.
    wrongPasswords.count(account.player.id);
    if (!passwordMatches(textOf(password), account.password)) {
      throw new Refusal(403, ACCOUNT_DELETION_COPY.wrongPassword, 'BAD_PASSWORD');
    }
    wrongPasswords.forget(account.player.id);
    const deletesOn = new Date(now().getTime() + ACCOUNT_RESTORE_DAYS * DAY_MS);
    account.deletesOn = deletesOn;
    // Signs the player out everywhere, including the session that made this call.
    closeAll(account.player);
    return c.json<DeleteAccountAnswer>({ ok: true, deletesOn: deletesOn.toISOString() });
  });
}
