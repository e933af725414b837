import type { ProfilePatch } from '#shared/api/players';
import { taskQueue } from '#shared/lib/task-queue';
import { isRefusal } from '../../core/api/call-service';
import { patchPlayer, putCollection } from '../../core/api/player-requests';
import { keepTrying } from '../../core/async/keep-trying';
import { latestRequest } from '../../core/async/latest-request';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import { useToastStore } from '../../core/toasts/toast-store';
import type { OnboardingChoices } from './onboarding-choices';

type GameChoice = Pick<OnboardingChoices, 'selectedGames' | 'shopOwnerOnly'>;

function keyOf({ selectedGames, shopOwnerOnly }: GameChoice): string {
  return shopOwnerOnly ? 'shop' : selectedGames.join();
}

const NOT_SAVED_YET = {
  title: 'Your choices are not saved yet',
  body: 'The service can’t be reached. Leave Quillmoor open, and they are saved as soon as it answers.',
  ttlMs: 0,
};

/** Saves the choices of one onboarding. The player never waits for that. */
export function choiceSaver() {
  const inTurn = taskQueue();
  const gameSaves = latestRequest();
  const heroSaves = latestRequest();
  let sentGames: string | null = null;
  let sentHeroes = '';

  function preferences({ selectedGames, shopOwnerOnly }: GameChoice): ProfilePatch {
    if (shopOwnerOnly) return { accountIntent: 'shop', preferredGames: [] };
    // Who chooses no games says nothing of them, unless that takes back an earlier choice.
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
      const changes = preferences(choice);
      const isNewest = gameSaves.begin();
      void inTurn(() => sendUntilTaken('preferred games', () => patchPlayer(playerId, changes), isNewest));
      sentGames = keyOf(choice);
    },

    saveOwnedCharacters(heroes: ReadonlySet<string>): void {
      const slugs = [...heroes].sort();
      if (slugs.join() === sentHeroes) return;
      sentHeroes = slugs.join();
      const { playerId } = useAuthStore.getState();
      if (!playerId) return;
      const isNewest = heroSaves.begin();
      const send = async () => {
        await putCollection(playerId, slugs);
        await useProfileStore.getState().loadProfile(playerId);
      };
      void inTurn(() => sendUntilTaken('owned characters', send, isNewest));
    },
  };
}

/** Sends until the service has it or there is something newer, and tells the player when that takes longer. */
async function sendUntilTaken(
  choices: string,
  send: () => Promise<unknown>,
  isNewest: () => boolean,
): Promise<void> {
  const { push, dismiss } = useToastStore.getState();
  let notice: string | null = null;
  const isDone = async () => {
    try {
      await send();
    } catch (error) {
      console.error(`[Onboarding] Failed to save ${choices}`, error);
      const isRefused = isRefusal(error) && error.status < 500;
      if (!isRefused) notice ??= push(NOT_SAVED_YET);
      return isRefused;
    }
    return true;
  };
  await keepTrying(isDone, isNewest);
  if (notice) dismiss(notice);
}
