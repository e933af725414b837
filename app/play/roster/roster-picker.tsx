import { useState } from 'react';
import { BRING_MIN_OWNED } from '#shared/lobby/draft-modes';
import { MyCharactersEditor } from '../../content/library/packs/my-characters-editor';
import { Panel } from '../../core/kit/layout/panel';
import { useProfileStore } from '../../core/profile/profile-store';
import { useHeroList } from './heroes';
import { RosterChoice, type RosterChoiceProps } from './roster-choice';
import type { DtStyle } from './roster-rules';

const LEAST_OWNED: Readonly<Record<DtStyle, number>> = { select: 1, draft: BRING_MIN_OWNED, random: 0 };

type RosterPickerProps = Omit<RosterChoiceProps, 'heroes' | 'owned' | 'ownedSlugs' | 'onCollect'>;

/** Chooses the heroes that a player brings, after asking for the owned ones when it knows of too few. */
export function RosterPicker(props: RosterPickerProps) {
  const heroes = useHeroList();
  const collection = useProfileStore((store) => store.profile?.collection);
  const ownedSlugs = new Set(collection);
  const owned = heroes.filter(({ slug }) => ownedSlugs.has(slug));
  const ownsTooFew = owned.length < LEAST_OWNED[props.dtStyle];
  /** What the editor is open for: the player has asked for it, or can't choose anybody without it. */
  const [editor, setEditor] = useState<'wanted' | 'needed' | null>(null);
  // It stays open while heroes are ticked, which aren't the player's before they are saved.
  if (ownsTooFew && !editor) setEditor('needed');
  if (!editor) {
    return (
      <RosterChoice {...props} {...{ heroes, owned, ownedSlugs }} onCollect={() => setEditor('wanted')} />
    );
  }

  function leave(): void {
    void useProfileStore.getState().loadProfile();
    if (editor === 'needed') props.onBack();
    else setEditor(null);
  }
  return (
    <Panel step={1} accent="arena" eyebrow="Choose your roster" title="Which heroes do you own?">
      <MyCharactersEditor onSaved={() => setEditor(null)} />
      <div className="qlmr-actions">
        <button type="button" className="qlmr-btn" onClick={leave}>
          Back
        </button>
      </div>
    </Panel>
  );
}
