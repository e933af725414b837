/*
 * Connects the sign-up form to the auth store and to a draft that the parent holds. Typing bubbles
 * up to a wrapper, which copies some of the fields into the draft, and the draft comes back as the
 * prefill. Submitting goes through `register`, which turns an error in the store into a rejection.
 */
import type { FormEvent } from 'react';
import type { SignupSubmission } from '#modules/sign-up/bind-form';
import type { LegalDocumentKey } from '#shared/api/legal';
import { SignupFormHost } from '../../../account/signup/signup-form-host';
import { useAuthStore } from '../../../core/session/auth-store';

/** Rejects with the error text for the form. */
async function register({ username, email, password, postalCode, birthDate, theme }: SignupSubmission) {
  const store = useAuthStore.getState();
  store.clearError();
  await store.register(username, email, password, true, postalCode, birthDate, theme);
  // Read the state again: `store` is a snapshot from before the request and can't show an error
  // that was set since.
  const { error } = useAuthStore.getState();
  if (error) throw new Error(error);
}

/** The fields that are kept when the player switches to another form and back. */
const KEPT_FIELDS = ['username', 'email', 'postalCode'] as const;

export type SignupDraft = Partial<Record<(typeof KEPT_FIELDS)[number], string>>;

interface CreateAccountProps {
  draft: SignupDraft;
  onChange: (draft: SignupDraft) => void;
  onOpenLegal: (document: LegalDocumentKey) => void;
}

export function CreateAccount({ draft, onChange, onOpenLegal }: CreateAccountProps) {
  // Passwords and birth dates aren't in `KEPT_FIELDS`, so they never enter the draft.
  const keep = ({ target }: FormEvent) => {
    if (!(target instanceof HTMLInputElement)) return;
    const field = KEPT_FIELDS.find((name) => name === target.name);
    if (field) onChange({ ...draft, [field]: target.value });
  };
  return (
    <div onInput={keep}>
      <SignupFormHost hooks={{ onSubmit: register, onOpenLegal }} options={{ prefill: draft }} />
    </div>
  );
}
