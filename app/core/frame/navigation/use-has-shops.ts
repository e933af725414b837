import { useEffect, useState } from 'react';
import { isStaffOfAShop } from '../../api/shop-staff';
import { useProfileStore } from '../../profile/profile-store';

/** Whether the player works at a shop; no, until the service says so. */
export function useHasShops(): boolean {
  const profileId = useProfileStore((store) => store.profile?.id);
  const [staffId, setStaffId] = useState<string>();

  useEffect(() => {
    if (!profileId) return;
    let isCurrent = true;
    void isStaffOfAShop().then((isStaff) => {
      if (isCurrent && isStaff) setStaffId(profileId);
    });
    return () => {
      isCurrent = false;
      setStaffId(undefined);
    };
  }, [profileId]);

  // Compared and not only cleared, so that the next player never sees the entry for a moment.
  return staffId !== undefined && staffId === profileId;
}
