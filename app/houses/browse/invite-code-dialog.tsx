/*
 * Keeps the typed invite code in its own state and hands it over through onConfirm, while the
 * caller runs the request and reports back through isBusy and error. Submitting waits for
 * isWholeCode, which checks the length alone, so a wrong code shows up only as an error from the
 * caller.
 */
import { useState } from 'react';
import { FormDialog } from '../../core/kit/overlays/form-dialog';
import { InviteCodeField, isWholeCode } from '../display/invite-code-field';

interface InviteCodeDialogProps {
  isBusy: boolean;
  error: string | null;
  onConfirm: (code: string) => void;
  onClose: () => void;
}

/** Asks for the invite code of a House that can't be joined without one. */
export function InviteCodeDialog({ isBusy, error, onConfirm, onClose }: InviteCodeDialogProps) {
  const [code, setCode] = useState('');
  return (
    <FormDialog
      title="Enter invite code"
      submitLabel="Join"
      busyLabel="Joining…"
      isBusy={isBusy}
      isReady={isWholeCode(code)}
      isFirm
      error={error}
      onSubmit={() => onConfirm(code)}
      onClose={onClose}
    >
      <InviteCodeField value={code} onChange={setCode} placeholder="XXXXXX" />
    </FormDialog>
  );
}
