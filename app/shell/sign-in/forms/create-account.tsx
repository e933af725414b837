import type { SignupSubmission } from '#shared/account-ui/signup/bind-form';
import type { LegalDocumentKey } from '#shared/api/legal';
import { SignupFormHost } from '../../../account/signup/signup-form-host';
import { useAuthStore } from '../../../core/session/auth-store';

/** Rejects with what went wrong, for the form to show. */
async function register({ username, email, password, postalCode, birthDate, theme }: SignupSubmission) {
  const store = useAuthStore.getState();
  store.clearError();
  await store.register(username, email, password, true, postalCode, birthDate, theme);
  const { error } = useAuthStore.getState();
  if (error) throw new Error(error);
}

export function CreateAccount({ onOpenLegal }: { onOpenLegal: (document: LegalDocumentKey) => void }) {
  return <SignupFormHost hooks={{ onSubmit: register, onOpenLegal }} />;
}
