import { isStaffOfAShop } from '../../../core/api/shop-staff';
import { useAnswer } from '../../../core/async/use-answer';
import { useHub } from '../../../core/paths';
import { useProfileStore } from '../../../core/profile/profile-store';

/**
 * Whether the player works at a shop; no, until the service says so. Whoever has just submitted one, claimed one or
 * accepted an invitation comes to the hubs next, or from one to the other, so it is asked again in each.
 */
export function useHasShops(): boolean {
  const playerId = useProfileStore((store) => store.profile?.id);
  const hub = useHub();
  const { answer } = useAnswer(
    playerId ? `${playerId} ${hub}` : null,
    async () => ({ playerId, isStaff: await isStaffOfAShop() }),
    { keepsLast: true },
  );
  return answer?.playerId === playerId && answer?.isStaff === true;
}
