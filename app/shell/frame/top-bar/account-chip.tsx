/*
 * Shows the player's portrait and name, or "Sign In" without a profile. The profile also decides
 * what a press does: with one, it toggles the account menu; without one, it goes to the start page
 * and tries to recover the profile or the session.
 */
import { useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { Avatar } from '../../../core/kit/portraits/avatar';
import { PortraitFrame } from '../../../core/kit/portraits/portrait-frame';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useAuthStore } from '../../../core/session/auth-store';
import { AccountMenu } from './account-menu';

export function AccountChip() {
  const profile = useProfileStore((store) => store.profile);
  const isLoading = useProfileStore((store) => store.isLoading);
  const [isOpen, setOpen] = useState(false);
  const chip = useRef<HTMLButtonElement>(null);
  const navigate = useNavigate();
  // Read through getState, so that changes in the auth store don't render the chip again.
  const signOut = useAuthStore.getState().logout;
  const name = profile?.displayName ?? 'Sign In';

  function press() {
    if (profile) {
      setOpen(!isOpen);
      return;
    }
    void navigate('/');
    // A signed-in player only sees "Sign In" if their profile could not be loaded or if their session has ended
    // elsewhere.
    const { hasFailed, loadProfile } = useProfileStore.getState();
    // The flag tells the two cases apart: after a failed load the profile is requested again,
    // otherwise the session is checked.
    if (hasFailed) void loadProfile();
    else void useAuthStore.getState().checkAuth();
  }

  // The avatar has its URL as the key, so a new picture mounts a new Avatar without the state of
  // the old one. The menu depends on the profile as well as on isOpen, so it goes away if the
  // profile is lost while it is open.
  return (
    <div className="qlmr-account">
      <button
        ref={chip}
        type="button"
        className="qlmr-account__chip"
        aria-haspopup={profile ? 'menu' : undefined}
        aria-expanded={profile ? isOpen : undefined}
        onClick={press}
      >
        <span aria-hidden="true">
          <PortraitFrame border={profile?.cosmetics.activePortraitBorder ?? 'none'} size="sm">
            <Avatar key={profile?.avatarUrl} url={profile?.avatarUrl} name={name} />
          </PortraitFrame>
        </span>
        <span className="qlmr-account__name">{!profile && isLoading ? 'Loading...' : name}</span>
      </button>
      {isOpen && profile && (
        <AccountMenu name={name} anchor={chip} onClose={() => setOpen(false)} onSignOut={signOut} />
      )}
    </div>
  );
}
