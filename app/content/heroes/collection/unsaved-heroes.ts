import { differenceLists } from '#shared/lib/lists';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useToastStore } from '../../../core/toasts/toast-store';

const OFFER_MS = 20_000;

type ProfileState = ReturnType<typeof useProfileStore.getState>;

/** Whether heroes are ticked otherwise than the service has them. */
export function hasUnsavedHeroes({ profile, savedCollection }: ProfileState): boolean {
  if (!profile || !savedCollection) return false;
  const { collection } = profile;
  return (
    differenceLists(collection, savedCollection).length > 0 ||
    differenceLists(savedCollection, collection).length > 0
  );
}

/** The next look at the profile undoes what is only ticked, so whoever leaves it behind can still save it. */
export function offerToSaveHeroes(): void {
  const state = useProfileStore.getState();
  if (!hasUnsavedHeroes(state)) return;
  const { profile, savedCollection } = state;
  useToastStore.getState().push({
    title: 'Your characters are not saved',
    body: 'Click here to save them.',
    ttlMs: OFFER_MS,
    onClick: () => void saveHeroes(profile?.collection ?? [], savedCollection ?? []),
  });
}

async function saveHeroes(heroes: readonly string[], before: readonly string[]): Promise<void> {
  await useProfileStore.getState().setCollection(heroes, before);
  const { error } = useProfileStore.getState();
  useToastStore
    .getState()
    .push(
      error
        ? { title: 'Your characters could not be saved', body: error, tone: 'error' }
        : { title: 'Your characters are saved', tone: 'success' },
    );
}
