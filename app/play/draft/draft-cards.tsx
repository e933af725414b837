/*
 * Holds the information cards beside a draft: the facts of the match, the list of steps and a
 * preview of the selected item. They only display what they get; the rows, steps and deck names
 * are worked out in `draft-context`. An item is a deck id or a hero slug, depending on the draft's
 * `itemKind`.
 */
import type { DraftState } from '#shared/api/drafts';
import { classNames } from '#shared/lib/class-names';
import { DifficultyPips } from '../../content/heroes/portraits/difficulty-pips';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { Panel } from '../../core/kit/layout/panel';
import { DeckIdentityChips } from '../decks/deck-identity-chips';
import { useHeroBySlug } from '../roster/heroes';
import { type DraftMatchContext, deckName, type draftSteps, matchInfoRows } from './draft-context';
import './draft.css';

/**
 * The draft and its match context are needed together, as the draft itself is read for items and
 * the context for the game.
 */
interface DraftOfMatch {
  draft: DraftState;
  context: DraftMatchContext;
}

/**
 * The labels serve as React keys, so no two rows may have the same label.
 */
export function MatchInfoCard({ draft, context }: DraftOfMatch) {
  return (
    <Panel eyebrow="Draft" title="Match Info">
      <dl className="qlmr-draft__facts">
        {matchInfoRows(draft, context).map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </Panel>
  );
}

export interface DraftProgress {
  /**
   * Derived from `draftSteps`, so the card follows any change to the type of a step.
   */
  steps: ReturnType<typeof draftSteps>;
  /** The index of the current step. */
  active: number;
}

/**
 * With `active` 2 of four steps, the first two are done and the third is active. If `active`
 * equals the number of steps, all are done and none is active.
 */
export function RulesSummaryCard({ steps, active }: DraftProgress) {
  return (
    <Panel eyebrow="How it works" title="Rules Summary">
      <ol className="qlmr-draft__rules">
        {steps.map(({ key, label, hint }, index) => (
          <li key={key} className={classNames(index < active && 'is-done', index === active && 'is-active')}>
            <strong>{label}</strong> {hint}
          </li>
        ))}
      </ol>
    </Panel>
  );
}

/** A preview of the selected hero or deck. */
export function DraftPreviewCard({ draft, context, item }: DraftOfMatch & { item: string | null }) {
  // Decides how `item` is read. A deck that isn't in the draft still renders, with a substitute
  // name and no colours.
  const isDeck = draft.itemKind === 'deck';
  return (
    <Panel eyebrow="Selected" title={isDeck ? 'Deck Preview' : 'Hero Preview'}>
      {item === null && <p>Select a {isDeck ? 'deck' : 'hero'} to preview it here.</p>}
      {item !== null && isDeck && (
        <p>
          <strong>{deckName(draft, item)}</strong>{' '}
          <DeckIdentityChips gameType={context.gameType} identity={draft.decks[item]?.identity ?? []} />
        </p>
      )}
      {item !== null && !isDeck && <HeroPreview slug={item} />}
    </Panel>
  );
}

/**
 * A component of its own, so that the hook for heroes only runs when there is a hero to show.
 */
function HeroPreview({ slug }: { slug: string }) {
  // If the hero isn't found, the slug replaces the name and the details are left out.
  const hero = useHeroBySlug().get(slug);
  return (
    <div className="qlmr-draft__preview">
      <HeroPortrait slug={slug} name={hero?.name ?? slug} />
      <div>
        <strong>{hero?.name ?? slug}</strong>
        {hero && (
          <>
            <p>
              <span className="qlmr-badge">{hero.set}</span>{' '}
              {hero.archetype && <span className="qlmr-badge">{hero.archetype}</span>}
            </p>
            <p className="qlmr-draft__difficulty">
              Difficulty <DifficultyPips value={hero.difficulty} showLabel />
            </p>
          </>
        )}
      </div>
    </div>
  );
}
