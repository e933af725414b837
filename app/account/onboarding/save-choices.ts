import type { PlayerChanges } from '#shared/api/players';
import { patchPlayer } from '../../core/api/player-requests';
import { useProfileStore } from '../../core/profile/profile-store';
import { useAuthStore } from '../../core/session/auth-store';
import { sameSession } from '../../core/session/session';
import type { OnboardingChoices } from './onboarding-choices';

type GameChoice = Pick<OnboardingChoices, 'selectedGames' | 'shopOwnerOnly'>;

function keyOf({ selectedGames, shopOwnerOnly }: GameChoice): string {
  return shopOwnerOnly ? 'shop' : selectedGames.join();
}

/** Saves the choices of one onboarding. The player never waits for that, and never hears that it failed. */
export function choiceSaver() {
  let sentGames: string | null = null;
  let sentHeroes = '';

  function preferences({ selectedGames, shopOwnerOnly }: GameChoice): PlayerChanges {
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
      void sendPreferences(playerId, preferences(choice));
      sentGames = keyOf(choice);
    },

    saveOwnedCharacters(heroes: ReadonlySet<string>): void {
      const slugs = [...heroes].sort();
      if (slugs.join() === sentHeroes) return;
      sentHeroes = slugs.join();
      void sendCollection(slugs);
    },
  };
}

async function sendPreferences(playerId: string, changes: PlayerChanges): Promise<void> {
  await patchPlayer(playerId, changes).catch((error) => {
    console.error('[Onboarding] Failed to save preferred games', error);
  });
}

/** The profile store keeps what goes wrong. */
async function sendCollection(slugs: string[]): Promise<void> {
  const isSameSession = sameSession();
  const { playerId } = useAuthStore.getState();
  const { profile, loadProfile, setCollection } = useProfileStore.getState();
  if (!profile && playerId) await loadProfile(playerId);
  if (isSameSession()) await setCollection(slugs);
}
