import { differenceLists } from '#shared/lib/lists';
import { mergeLists } from '#shared/lib/merging';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useToastStore } from '../../../core/toasts/toast-store';

const OFFER = 'Your characters are not saved';
const OFFER_MS = 20_000;

type ProfileState = ReturnType<typeof useProfileStore.getState>;

/** Whether the selected heroes differ from the saved collection. */
export function hasUnsavedHeroes({ profile, savedCollection }: ProfileState): boolean {
  if (!profile || !savedCollection) return false;
  const { collection } = profile;
  return (
    differenceLists(collection, savedCollection).length > 0 ||
    differenceLists(savedCollection, collection).length > 0
  );
}

/**
 * Shows a toast with which the player can still save the selected heroes after leaving the page: the next reload of the
 * profile discards them.
 */
export function offerToSaveHeroes(): void {
  const state = useProfileStore.getState();
  if (!hasUnsavedHeroes(state)) return;
  const { profile, savedCollection } = state;
  withdrawOffer();
  useToastStore.getState().push({
    title: OFFER,
    body: 'Click here to save them.',
    ttlMs: OFFER_MS,
    onClick: () => void saveHeroes(savedCollection ?? [], profile?.collection ?? []),
  });
}

/** After the collection was saved, a click on the old toast would undo newer changes. */
export function withdrawOffer(): void {
  const { toasts, dismiss } = useToastStore.getState();
  for (const { id, title } of toasts) if (title === OFFER) dismiss(id);
}

/** Merges the heroes into the current selection. */
async function saveHeroes(before: readonly string[], heroes: readonly string[]): Promise<void> {
  const { profile, setCollection } = useProfileStore.getState();
  await setCollection(mergeLists(before, heroes, profile?.collection ?? []));
  const { error } = useProfileStore.getState();
  useToastStore
    .getState()
    .push(
      error
        ? { title: 'Your characters could not be saved', body: error, tone: 'error' }
        : { title: 'Your characters are saved', tone: 'success' },
    );
}
