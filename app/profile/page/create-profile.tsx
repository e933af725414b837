/*
 * Asks for a display name and passes it to `onCreate`, with the account's name as the default. The
 * parent runs the request and reports it through `isBusy`, while a failure arrives through the
 * profile store. The typed text lives in this component, so it has to stay mounted during the
 * request to keep the text after a failure.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { DISPLAY_NAME_MAX } from '#shared/profile/profile-texts';
import { Form } from '../../core/kit/fields/form';
import { TextField } from '../../core/kit/fields/text-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import './create-profile.css';

interface CreateProfileProps {
  isBusy: boolean;
  /**
   * Gets the trimmed text, or the account's name if nothing but spaces was typed.
   */
  onCreate: (name: string) => void;
}

/** For accounts without a player profile. */
export function CreateProfile({ isBusy, onCreate }: CreateProfileProps) {
  const navigate = useNavigate();
  // Empty means that nothing was typed, and then the field shows the account's name.
  const [typed, setTyped] = useState('');
  const accountName = useAuthStore((store) => store.displayName) ?? '';
  const error = useProfileStore((store) => store.error);
  // Typing two spaces on the account "Ada" gives "Ada". If the account has no name either, this is
  // empty and the submit button is disabled.
  const name = typed.trim() || accountName;
  return (
    <Form className="qlmr-new-profile" isBusy={isBusy} onSubmit={() => onCreate(name)}>
      <h1>Create Your Profile</h1>
      <p>Set up your player profile to get started.</p>
      <TextField
        label="Display Name"
        name="displayName"
        placeholder="Display name"
        maxLength={DISPLAY_NAME_MAX}
        value={typed || accountName}
        onChange={setTyped}
      />
      <FormMessage tone="error" isWaiting={isBusy}>
        {error}
      </FormMessage>
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={() => void navigate('/')}>
          Back to Home
        </button>
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={isBusy || !name}>
          {isBusy ? 'Creating…' : 'Create Profile'}
        </button>
      </div>
    </Form>
  );
}
