/*
 * Offers buttons that change and save the player's hero collection. Selections go straight into
 * the profile store, and only Save sends them off. If the component unmounts with unsaved heroes,
 * a toast offers to save them; if a save is still running then, the offer waits for its result and
 * appears only on failure.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { useProfileStore } from '../../../core/profile/profile-store';
import type { CollectibleHero } from './collectible-heroes';
import { hasUnsavedHeroes, offerToSaveHeroes, withdrawOffer } from './unsaved-heroes';
import './collection-actions.css';

/** The result of the last save. It is hidden when the collection changes. */
interface SaveOutcome {
  error: string | null;
  /**
   * The array that the store held right after the save. It is compared by identity with the
   * current one, not by content.
   */
  collection: readonly string[] | undefined;
}

interface CollectionActionsProps {
  roster: readonly CollectibleHero[];
  isSaving: boolean;
  setSaving: (isSaving: boolean) => void;
}

/** Buttons to select all heroes or none, and to save the collection. */
export function CollectionActions({ roster, isSaving, setSaving }: CollectionActionsProps) {
  const collection = useProfileStore(({ profile }) => profile?.collection);
  const isUnsaved = useProfileStore(hasUnsavedHeroes);
  const [outcome, setOutcome] = useState<SaveOutcome | null>(null);
  // A ref, because a save that outlives the component must still see the change.
  const hasLeft = useRef(false);
  // The cleanup below belongs to the first render; the effect event lets it read the latest
  // `isSaving`.
  const leave = useEffectEvent(() => {
    if (!isSaving) offerToSaveHeroes();
  });
  useEffect(() => {
    // Strict Mode runs the cleanup and then the effect again, so the flag must be reset.
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
      leave();
    };
  }, []);

  const setAll = (isOwned: boolean) => {
    const { profile, toggleCharacter } = useProfileStore.getState();
    // Only heroes in the wrong state are toggled: if monk is owned and bard isn't, selecting all
    // toggles just bard. Heroes outside the roster stay as they are.
    const others = roster.filter(({ slug }) => profile?.collection.includes(slug) !== isOwned);
    for (const { slug } of others) toggleCharacter(slug, isOwned);
  };
  const save = async () => {
    setSaving(true);
    const { profile, setCollection } = useProfileStore.getState();
    await setCollection(profile?.collection ?? []);
    // The state is read again because `profile` is a snapshot from before the save.
    const after = useProfileStore.getState();
    setOutcome({ error: after.error, collection: after.profile?.collection });
    setSaving(false);
    // While the component is still mounted, its own message shows the error.
    if (after.error) return hasLeft.current ? offerToSaveHeroes() : undefined;
    withdrawOffer();
  };
  return (
    <div className="qlmr-collection-actions">
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm"
        disabled={isSaving}
        onClick={() => setAll(true)}
      >
        Select All
      </button>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm"
        disabled={isSaving}
        onClick={() => setAll(false)}
      >
        Clear All
      </button>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm qlmr-btn--primary"
        disabled={isSaving}
        onClick={save}
      >
        {isSaving ? 'Saving...' : 'Save'}
      </button>
      {isUnsaved && !isSaving && <small role="status">Not saved yet</small>}
      <FormMessage tone={outcome?.error ? 'error' : 'neutral'} isWaiting={isSaving}>
        {outcome && outcome.collection === collection ? (outcome.error ?? 'Saved.') : null}
      </FormMessage>
    </div>
  );
}
