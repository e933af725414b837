import { useEffect, useState } from 'react';
import { readRecord } from '../../api/answers';
import { authedFetch } from '../../api/authed-fetch';
import { SERVER_ORIGIN } from '../../api/origin';
import { useProfileStore } from '../../profile/profile-store';

async function isStaffOfAShop(): Promise<boolean> {
  const response = await authedFetch(`${SERVER_ORIGIN}/api/me/shops`);
  const { shops } = response.ok ? await readRecord(response) : {};
  return Array.isArray(shops) && shops.length > 0;
}

/** Whether the player works at a shop; no, until the service says so. */
export function useHasShops(): boolean {
  const profileId = useProfileStore((store) => store.profile?.id);
  const [staffId, setStaffId] = useState<string>();

  useEffect(() => {
    if (!profileId) return;
    let isCurrent = true;
    isStaffOfAShop()
      .catch(() => false)
      .then((isStaff) => {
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
