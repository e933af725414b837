/*
 * Shows the roster as tiles that the player toggles to mark the heroes they own. Each toggle goes
 * straight to the profile store, from which the tiles and the badge are drawn again. The roster
 * and the profile load separately, so each has its own loading line and error, and the editor
 * appears only when both are there.
 */
import { useState } from 'react';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useProfileStore } from '../../../core/profile/profile-store';
import { CollectionActions } from '../../heroes/collection/collection-actions';
import { HeroSetChips, heroesOfSet } from '../../heroes/collection/hero-set-chips';
import { useHeroContentStore } from '../../heroes/hero-content-store';
import { HeroTile, TILES_AT_ONCE } from '../../heroes/hero-tile';
import { useHeroContent } from '../../heroes/use-hero-content';
import './my-characters-editor.css';

/** Lets the player select the heroes that they own in the physical game. */
export function MyCharactersEditor() {
  const { isRosterLoaded, hasFailed, retry } = useHeroContent();
  const roster = useHeroContentStore((store) => store.roster);
  const owned = useProfileStore(({ profile }) => profile?.collection);
  const isProfileLoading = useProfileStore((store) => store.isLoading);
  // Shared with `CollectionActions`, which receives the setter, while the tiles here only read the
  // flag.
  const [isSaving, setSaving] = useState(false);
  // Narrows only the tiles; the badge keeps counting the whole roster.
  const [shownSet, setShownSet] = useState<string | null>(null);

  // Failure is checked first, because a roster that failed may also count as not loaded and would
  // then show the loading line. These returns must stay below the hooks, which React needs in the
  // same order on each render.
  if (hasFailed) return <FailedState onRetry={retry}>Could not load the characters.</FailedState>;
  if (!isRosterLoaded) return <LoadingLine>Loading character data...</LoadingLine>;
  // Only a missing collection counts here. An empty array is truthy, so a player who owns no
  // heroes still gets the editor.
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
      <CollectionActions {...{ roster, isSaving, setSaving }} />
      <HeroSetChips roster={roster} chosen={shownSet} onChoose={setShownSet} />
      {/* Inert while saving: the answer replaces the selection and would undo changes made meanwhile. */}
      <div className="qlmr-my-heroes__tiles" inert={isSaving}>
        {heroesOfSet(roster, shownSet).map(({ slug, name, set }, index) => (
          <HeroTile
            key={slug}
            slug={slug}
            name={name}
            set={set}
            compact
            isWanted={index < TILES_AT_ONCE}
            owned={owned.includes(slug)}
            onToggle={(isOwned) => useProfileStore.getState().toggleCharacter(slug, isOwned)}
          />
        ))}
      </div>
    </section>
  );
}
