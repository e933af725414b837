/*
 * Shows the edit button and mounts the profile dialog while it is open.
 */
import { useState } from 'react';
import { inPart } from '../../core/parts/in-part';
import type { PlayerProfile } from '../../core/profile/player-profile';

const EditProfileDialog = inPart(() => import('../edit/edit-profile-dialog'), 'EditProfileDialog');

export function OwnActions({ profile }: { profile: PlayerProfile }) {
  // Closing unmounts the dialog, so state kept inside it is gone the next time it opens.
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
