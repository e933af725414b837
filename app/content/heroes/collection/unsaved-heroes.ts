import { differenceLists } from '#shared/lib/lists';
import { mergeLists } from '#shared/lib/merging';
import { useProfileStore } from '../../../core/profile/profile-store';
import { useToastStore } from '../../../core/toasts/toast-store';

const OFFER = 'Your characters are not saved';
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
  withdrawOffer();
  useToastStore.getState().push({
    title: OFFER,
    body: 'Click here to save them.',
    ttlMs: OFFER_MS,
    onClick: () => void saveHeroes(savedCollection ?? [], profile?.collection ?? []),
  });
}

/** Whoever has come back and saved them otherwise is not to undo that by a late click. */
export function withdrawOffer(): void {
  const { toasts, dismiss } = useToastStore.getState();
  for (const { id, title } of toasts) if (title === OFFER) dismiss(id);
}

/** With what has been ticked since. */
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
