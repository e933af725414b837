import { isStaffOfAShop } from '../../../core/api/shop-staff';
import { useAnswer } from '../../../core/async/use-answer';
import { useProfileStore } from '../../../core/profile/profile-store';

/** Whether the player works for a shop. False until the service has answered. */
export function useHasShops(): boolean {
  const playerId = useProfileStore((store) => store.profile?.id ?? null);
  return useAnswer(playerId, isStaffOfAShop).answer ?? false;
}
