/*
 * Stores on the signed-in player's account which version of the consent text they accepted, and
 * clears it on withdrawal. Null means no consent.
 */
import type { SafetyConsentAnswer } from '#shared/api/safety-consent';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { liveGames } from '../rooms/live-games';

/** The players' consent to safety captures, which is required for webcam play. */
export function safetyConsent({ http, use }: Ground) {
  const { signedIn } = use(sessions);
  const { playedBy } = use(liveGames);

  http.post('/api/me/safety-capture-consent', signedIn, async (c) => {
    const { version } = await bodyFields(c);
    // The strict comparison also turns away a missing version or one of another type.
    if (version !== SAFETY_CAPTURE_CONSENT_VERSION) {
      throw new Refusal(400, 'This text is not the current one. Update Quillmoor to read it.');
    }
    c.var.account.safetyCaptureConsentVersion = version;
    return c.json<SafetyConsentAnswer>({ safetyCaptureConsentVersion: version });
  });

  http.delete('/api/me/safety-capture-consent', signedIn, (c) => {
    const { account } = c.var;
    // `playedBy` ignores matches whose time to reconnect has run out and those left after an
    // elimination, so these don't hold up a withdrawal.
    if (playedBy(account.player)) throw new Refusal(409, 'Finish your match first.', 'IN_MATCH');
    account.safetyCaptureConsentVersion = null;
    return c.body(null, 204);
  });
}
