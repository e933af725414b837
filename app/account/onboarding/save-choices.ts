/*
 * Turns the choices of the onboarding into requests that run in the background. Each saver
 * remembers what it last handed over, so a repeated selection can be recognised. Games and heroes
 * go through separate queues, so a slow request for the games doesn't hold up the heroes. Failures
 * end in attempt, which logs them.
 */
import type { ProfilePatch } from '#shared/api/players';
import { taskQueue } from '#shared/lib/task-queue';
import { messageOf } from '../../core/api/answers';
import { patchPlayer, putCollection } from '../../core/api/player-requests';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import type { OnboardingChoices } from './onboarding-choices';

type GameChoice = Pick<OnboardingChoices, 'selectedGames' | 'shopOwnerOnly'>;

function keyOf({ selectedGames, shopOwnerOnly }: GameChoice): string {
  return shopOwnerOnly ? 'shop' : selectedGames.join();
}

/** Saves the choices of the onboarding in the background. The player doesn't wait for the requests. */
export function choiceSaver() {
  const [gamesInTurn, heroesInTurn] = [taskQueue(), taskQueue()];
  let sentGames: string | null = null;
  // Starts empty, so a player who picks no heroes causes no request.
  let sentHeroes = '';

  function preferences({ selectedGames, shopOwnerOnly }: GameChoice): ProfilePatch {
    if (shopOwnerOnly) return { accountIntent: 'shop', preferredGames: [] };
    // If no game is selected, leave the saved games unchanged, unless an earlier selection has to be cleared.
    const isSilent = selectedGames.length === 0 && sentGames === null;
    return { ...(!isSilent && { preferredGames: [...selectedGames] }), accountIntent: 'player' };
  }

  return {
    isSent: (choice: GameChoice) => keyOf(choice) === sentGames,

    savePreferredGames(choice: GameChoice): void {
      const { playerId } = useAuthStore.getState();
      if (!playerId) {
        console.warn('[Onboarding] Skipping preferredGames save — no authenticated player id');
        return;
      }
      // Has to be computed before sentGames changes below, because preferences reads sentGames to
      // tell whether an earlier selection must be cleared.
      const changes = preferences(choice);
      void gamesInTurn(() => attempt('preferred games', () => patchPlayer(playerId, changes)));
      sentGames = keyOf(choice);
    },

    saveOwnedCharacters(heroes: ReadonlySet<string>): void {
      // Sorted so that the order of picking doesn't matter: monk, loki and loki, monk both give
      // 'loki,monk', and the second is not sent.
      const slugs = [...heroes].sort();
      if (slugs.join() === sentHeroes) return;
      sentHeroes = slugs.join();
      const { playerId } = useAuthStore.getState();
      if (!playerId) return;
      const send = async () => {
        // The error is stored for the profile and then thrown on, so that the reload below is
        // skipped and attempt logs it.
        await putCollection(playerId, slugs).catch((error) => {
          useProfileStore.setState({ error: messageOf(error) });
          throw error;
        });
        await useProfileStore.getState().loadProfile(playerId);
      };
      void heroesInTurn(() => attempt('owned characters', send));
    },
  };
}

/** Only logs errors: a failed request must not stop the onboarding. */
async function attempt(choices: string, send: () => Promise<unknown>): Promise<void> {
  try {
    await send();
  } catch (error) {
    console.error(`[Onboarding] Failed to save ${choices}`, error);
  }
}
