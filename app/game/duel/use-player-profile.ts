import { getPlayer } from '../../core/api/player-requests';
import { useAnswer } from '../../core/async/use-answer';
import { type PlayerProfile, playerProfile } from '../../core/profile/player-profile';

/** What another player at the table looks like, or null as long as that isn't known. */
export function usePlayerProfile(id: string | undefined): PlayerProfile | null {
  const load = async () => playerProfile(await getPlayer(id ?? ''));
  return useAnswer(id ?? null, load).answer;
}
