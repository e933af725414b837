import { isStaffOfAShop } from '../../../core/api/shop-staff';
import { useAnswer } from '../../../core/async/use-answer';
import { useProfileStore } from '../../../core/profile/profile-store';

/** Whether the player works at a shop; no, until the service says so. */
export function useHasShops(): boolean {
  const playerId = useProfileStore((store) => store.profile?.id ?? null);
  return useAnswer(playerId, isStaffOfAShop).answer ?? false;
}
