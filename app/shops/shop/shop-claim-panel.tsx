/*
 * Takes a signed-in viewer through claiming a shop in two steps: request a code, then enter it.
 * `sentTo` decides which step is shown, and it is set only once the service has answered with the
 * address. A verified code ends in `onClaimed`, which leaves the rest to the parent.
 */
import { useState } from 'react';
import { GLOSSARY } from '#shared/organizer/glossary';
import { useTask } from '../../core/async/use-task';
import { Form } from '../../core/kit/fields/form';
import { TextField } from '../../core/kit/fields/text-field';
import { Panel } from '../../core/kit/layout/panel';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useAuthStore } from '../../core/session/auth-store';
import { sendClaimCode, verifyClaimCode } from './shop-requests';

/**
 * Limits what can be typed. Spaces around the code count towards it, since trimming happens only
 * on submit.
 */
const CODE_MAX = 16;

interface ShopClaimPanelProps {
  shopId: string;
  onClaimed: () => void;
}

/**
 * Lets the owner of a shop take over a listing that somebody else submitted. The service mails a code to the shop's
 * address.
 */
export function ShopClaimPanel({ shopId, onClaimed }: ShopClaimPanelProps) {
  const isSignedIn = useAuthStore((store) => store.isAuthenticated);
  /** The address that the code was sent to; null until then. */
  const [sentTo, setSentTo] = useState<string | null>(null);
  const [code, setCode] = useState('');
  // Sending and verifying are separate tasks, so each has its own busy flag and its own fallback
  // message.
  const sending = useTask('Could not send a code. Try again.');
  const verifying = useTask('Could not verify the code. Try again.');

  // If the request fails, `setSentTo` is never reached, so the button stays and the viewer can try
  // again.
  const send = () => sending.run(async () => setSentTo((await sendClaimCode(shopId)).email));
  const verify = () => {
    // Code of nothing but spaces is refused here, before a request is made.
    if (!code.trim()) return verifying.setError('Enter the code from the email.');
    void verifying.run(async () => {
      // Must be awaited before `onClaimed`: a refused code throws here, so the parent isn't told
      // and the form stays open with its input.
      await verifyClaimCode(shopId, code.trim());
      onClaimed();
    });
  };

  return (
    <Panel title={GLOSSARY.claimThisShop}>
      <p>
        Is this your shop? We email a one-time code to the contact address on the listing to prove it is
        yours.
      </p>
      {!isSignedIn && <p>Sign in to claim this shop.</p>}
      {isSignedIn && sentTo === null && (
        <button type="button" className="qlmr-btn" disabled={sending.isBusy} onClick={() => void send()}>
          Send a code
        </button>
      )}
      {isSignedIn && sentTo !== null && (
        <Form isBusy={verifying.isBusy} onSubmit={verify}>
          <p>
            We sent a code to <strong data-claim-email>{sentTo}</strong>.
          </p>
          <TextField
            label="Enter the code"
            value={code}
            onChange={setCode}
            maxLength={CODE_MAX}
            autoComplete="one-time-code"
          />
          <div className="qlmr-actions">
            <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={verifying.isBusy}>
              Verify
            </button>
          </div>
        </Form>
      )}
      <FormMessage tone="error">{sending.error ?? verifying.error}</FormMessage>
    </Panel>
  );
}
