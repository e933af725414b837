import { useState } from 'react';
import { groupBy } from '#shared/lib/lists';
import { ownValue } from '#shared/lib/records';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useProfileStore } from '../../../core/profile/profile-store';
import { FilterChip } from '../../heroes/filter-chip';
import { useHeroContentStore } from '../../heroes/hero-content-store';
import { HERO_SET_COLORS } from '../../heroes/hero-list';
import type { HeroRosterEntry } from '../../heroes/hero-roster';
import { HeroTile } from '../../heroes/hero-tile';
import { useHeroContent } from '../../heroes/use-hero-content';
import './my-characters-editor.css';

/** The heroes that the player owns in the physical game. */
export function MyCharactersEditor({ onSaved }: { onSaved?: () => void }) {
  const { isRosterLoaded, hasFailed, retry } = useHeroContent();
  const roster = useHeroContentStore((store) => store.roster);
  const owned = useProfileStore(({ profile }) => profile?.collection);
  const isProfileLoading = useProfileStore((store) => store.isLoading);
  const [isSaving, setSaving] = useState(false);
  const [shownSet, setShownSet] = useState<string | null>(null);
  const bySet = groupBy(roster, ({ set }) => set);
  const shown = (shownSet !== null && bySet.get(shownSet)) || roster;

  if (hasFailed) return <FailedState onRetry={retry}>Could not load the characters.</FailedState>;
  if (!isRosterLoaded) return <LoadingLine>Loading character data...</LoadingLine>;
  if (!owned) {
    if (isProfileLoading) return <LoadingLine>Loading your collection...</LoadingLine>;
    const { loadProfile } = useProfileStore.getState();
    return <FailedState onRetry={loadProfile}>Could not load your collection.</FailedState>;
  }
  return (
    <section className="qlmr-my-heroes" aria-label="My Characters">
      <header>
        <h3>
          My Characters{' '}
          <span className="qlmr-badge qlmr-badge--gold">
            {owned.length}/{roster.length}
          </span>
        </h3>
        <p>Toggle the characters you physically own. You need at least 2 to queue for matches.</p>
      </header>
      <CollectionActions {...{ roster, isSaving, setSaving, onSaved }} />
      <div className="qlmr-chips">
        <FilterChip isPressed={shown === roster} onClick={() => setShownSet(null)}>
          All ({roster.length})
        </FilterChip>
        {Array.from(bySet, ([set, heroes]) => (
          <FilterChip
            key={set}
            tone={ownValue(HERO_SET_COLORS, set)}
            isPressed={shown === heroes}
            onClick={() => setShownSet(set)}
          >
            {set} ({heroes.length})
          </FilterChip>
        ))}
      </div>
      {/* What is saved comes back from the service, and would undo what was changed meanwhile. */}
      <div className="qlmr-my-heroes__tiles" inert={isSaving}>
        {shown.map(({ slug, name }) => (
          <HeroTile
            key={slug}
            slug={slug}
            name={name}
            owned={owned.includes(slug)}
            onToggle={(isOwned) => useProfileStore.getState().toggleCharacter(slug, isOwned)}
          />
        ))}
      </div>
    </section>
  );
}

/** What came of the last save, for as long as the collection stays like that. */
interface SaveOutcome {
  error: string | null;
  collection: readonly string[] | undefined;
}

interface CollectionActionsProps {
  roster: readonly HeroRosterEntry[];
  isSaving: boolean;
  setSaving: (isSaving: boolean) => void;
  onSaved?: (() => void) | undefined;
}

function CollectionActions({ roster, isSaving, setSaving, onSaved }: CollectionActionsProps) {
  const collection = useProfileStore(({ profile }) => profile?.collection);
  const [outcome, setOutcome] = useState<SaveOutcome | null>(null);

  const setAll = (isOwned: boolean) => {
    const { profile, toggleCharacter } = useProfileStore.getState();
    const others = roster.filter(({ slug }) => profile?.collection.includes(slug) !== isOwned);
    for (const { slug } of others) toggleCharacter(slug, isOwned);
  };
  const save = async () => {
    setSaving(true);
    const { profile, setCollection } = useProfileStore.getState();
    await setCollection(profile?.collection ?? []);
    const after = useProfileStore.getState();
    setOutcome({ error: after.error, collection: after.profile?.collection });
    setSaving(false);
    if (!after.error) onSaved?.();
  };
  return (
    <div className="qlmr-my-heroes__actions">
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
      <FormMessage tone={outcome?.error ? 'error' : 'neutral'} isWaiting={isSaving}>
        {outcome && outcome.collection === collection ? (outcome.error ?? 'Saved.') : null}
      </FormMessage>
    </div>
  );
}
