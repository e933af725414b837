import type { FormEvent } from 'react';
import { Link } from 'react-router';
import { DISPLAY_NAME_MAX } from '#shared/profile/profile-texts';
import { TextField } from '../../core/kit/fields/text-field';
import { FormMessage } from '../../core/kit/notices/form-message';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import './create-profile.css';

interface CreateProfileProps {
  /** Nothing for the name of the account. */
  typed: string;
  onType: (name: string) => void;
}

/** For somebody who has an account and is no player yet. */
export function CreateProfile({ typed, onType }: CreateProfileProps) {
  const accountName = useAuthStore((store) => store.displayName) ?? '';
  const error = useProfileStore((store) => store.error);
  const name = typed.trim() || accountName;
  const create = (event: FormEvent) => {
    event.preventDefault();
    // The store says what went wrong.
    useProfileStore
      .getState()
      .createProfile(name)
      .catch(() => {});
  };
  return (
    <form className="qlmr-new-profile" onSubmit={create}>
      <h1>Create Your Profile</h1>
      <p>Set up your player profile to get started.</p>
      <TextField
        label="Display Name"
        name="displayName"
        placeholder="Display name"
        maxLength={DISPLAY_NAME_MAX}
        value={typed || accountName}
        onChange={onType}
      />
      <FormMessage tone="error">{error}</FormMessage>
      <div className="qlmr-actions">
        <Link className="qlmr-btn qlmr-btn--ghost" to="/">
          Back to Home
        </Link>
        <button type="submit" className="qlmr-btn qlmr-btn--primary" disabled={!name}>
          Create Profile
        </button>
      </div>
    </form>
  );
}
