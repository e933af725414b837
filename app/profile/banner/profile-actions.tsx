/*
 * Chooses the buttons for the profile banner by whose profile it is. One's own gets the edit
 * button with its dialog, and another player's gets the contact actions.
 */
import { useState } from 'react';
import { inPart } from '../../core/parts/in-part';
import type { PlayerProfile } from '../../core/profile/player-profile';
import { OtherPlayerActions } from './other-player-actions';

const EditProfileDialog = inPart(() => import('../edit/edit-profile-dialog'), 'EditProfileDialog');

interface ProfileActionsProps {
  profile: PlayerProfile;
  /**
   * Decided by the caller; no ids are compared here.
   */
  isOwn: boolean;
}

/** The buttons of a profile: to edit the player's own, or to contact another player. */
export function ProfileActions({ profile, isOwn }: ProfileActionsProps) {
  return isOwn ? <OwnActions profile={profile} /> : <OtherPlayerActions player={profile} />;
}

function OwnActions({ profile }: Pick<ProfileActionsProps, 'profile'>) {
  // The dialog exists only while this is true, so each opening starts with a newly mounted one.
  const [isEditing, setEditing] = useState(false);
  return (
    <>
      <button type="button" className="qlmr-btn" onClick={() => setEditing(true)}>
        Edit Profile
      </button>
      {isEditing && <EditProfileDialog profile={profile} onClose={() => setEditing(false)} />}
    </>
  );
}
