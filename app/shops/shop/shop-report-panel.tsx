/*
 * Lets a signed-in player send a report through a small form that opens in place. `stage` moves
 * from closed to open and, after a successful request, to sent. `send` checks the input first and
 * shares one error message with the request, so a single line in the form shows either kind. The
 * inputs live in the panel and not in the form, so they outlast closing it.
 */
import { useState } from 'react';
import {
  SHOP_CLAIM_HINT,
  SHOP_CLAIM_MAX_CHARS,
  SHOP_CLAIM_MIN_CHARS,
  SHOP_CLAIM_REASONS,
  SHOP_REPORT_REASON_LABELS,
  type ShopReportReason,
} from '#shared/shops/shop-labels';
import { useTask } from '../../core/async/use-task';
import { CancelButton } from '../../core/kit/fields/cancel-button';
import { Field } from '../../core/kit/fields/field';
import { Form } from '../../core/kit/fields/form';
import { SelectField } from '../../core/kit/fields/select-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useAuthStore } from '../../core/session/auth-store';
import { reportShop } from './shop-requests';

/**
 * The first option has the empty value that `reason` starts with, so the form opens on the prompt.
 * `send` refuses that value.
 */
const REASONS = [
  { value: '', label: 'Choose a reason' },
  ...SHOP_CLAIM_REASONS.map((value) => ({ value, label: SHOP_REPORT_REASON_LABELS[value] })),
] as const;

/** Lets a player report a wrong or abusive listing. */
export function ShopReportPanel({ shopId }: { shopId: string }) {
  const isSignedIn = useAuthStore((store) => store.isAuthenticated);
  // Nothing leads out of `sent`, so another report needs a freshly mounted panel.
  const [stage, setStage] = useState<'closed' | 'open' | 'sent'>('closed');
  const [reason, setReason] = useState<ShopReportReason | ''>('');
  const [text, setText] = useState('');
  const { isBusy, error, setError, run } = useTask('Could not send your report. Try again.');

  function send() {
    // The trimmed text is both measured and sent, so spaces can't make up the minimum length.
    const description = text.trim();
    // Checked first, so a form with both faults asks for the reason. It also narrows the type,
    // which leaves no empty reason for `reportShop`.
    if (!reason) return setError('Choose a reason.');
    if (description.length < SHOP_CLAIM_MIN_CHARS) {
      return setError(`Tell us a little more (at least ${SHOP_CLAIM_MIN_CHARS} characters).`);
    }
    // The stage changes only after the request has succeeded. A failure skips that line and leaves
    // the form open with everything that was typed.
    void run(async () => {
      await reportShop(shopId, { reason, description });
      setStage('sent');
    });
  }
  function close() {
    // Without this, an old error would be waiting when the form is opened again. Reason and text
    // are kept on purpose-neutral terms: reopening shows them as they were.
    setError(null);
    setStage('closed');
  }

  // Comes before the stages, so signing out replaces even an open form with this hint.
  if (!isSignedIn) return <p className="qlmr-shop__quiet">Sign in to report this shop.</p>;
  if (stage === 'sent') {
    return <FormMessage tone="neutral">Thanks. An admin will review your report.</FormMessage>;
  }
  if (stage === 'closed') {
    return (
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost qlmr-btn--sm"
        onClick={() => setStage('open')}
      >
        Report
      </button>
    );
  }
  // The extra hint belongs to one reason only, a dispute over ownership. The text area's limit
  // counts untrimmed characters, unlike the minimum in `send`.
  return (
    <Form
      className="qlmr-shop__report"
      aria-label="Report this shop"
      isBusy={isBusy}
      onSubmit={send}
      onClose={close}
    >
      <SelectField
        label="What is wrong?"
        options={REASONS}
        value={reason}
        onChange={setReason}
        hint={reason === 'ownership_contest' ? SHOP_CLAIM_HINT : undefined}
      />
      <Field label="Tell us more">
        {(control) => (
          <textarea
            {...control}
            rows={4}
            maxLength={SHOP_CLAIM_MAX_CHARS}
            value={text}
            onChange={({ target }) => setText(target.value)}
          />
        )}
      </Field>
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-actions">
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy}>
          Send report
        </button>
        <CancelButton onClose={close} />
      </div>
    </Form>
  );
}
