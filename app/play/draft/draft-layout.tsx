import type { ReactNode } from 'react';
import type { DraftState } from '#shared/api/drafts';
import { classNames } from '#shared/lib/class-names';
import { GAME_COLOR_VARS } from '../../content/games/game-names';
import { DifficultyPips } from '../../content/heroes/portraits/difficulty-pips';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { BannerEffectCanvas } from '../../core/kit/banner/banner-effect-canvas';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Panel } from '../../core/kit/layout/panel';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { styleVariables } from '../../core/kit/style-variables';
import { DeckIdentityChips } from '../decks/deck-identity-chips';
import { useHeroBySlug } from '../roster/heroes';
import {
  DRAFT_STYLE_NAMES,
  type DraftMatchContext,
  draftHeaderChips,
  draftStepIndex,
  draftSteps,
  draftStyle,
  matchInfoRows,
} from './draft-context';
import './draft.css';

const REASON_ID = 'draft-reason';

export interface DraftAction {
  label: string;
  onPress: () => void;
  /** Why it can't be done yet. */
  reason?: string | undefined;
}

interface DraftLayoutProps {
  draft: DraftState;
  context: DraftMatchContext;
  lobbyCode: string;
  /** The item that is looked at; undefined on screens without a preview. */
  preview?: string | null;
  action?: DraftAction | null;
  children: ReactNode;
}

/** What stands around every phase of a draft. */
export function DraftLayout({ draft, context, lobbyCode, preview, action, children }: DraftLayoutProps) {
  const style = draftStyle(draft);
  const steps = draftSteps(style);
  const active = draftStepIndex(draft.phase, style);
  const isFinished = active >= steps.length;
  return (
    <div className="qlmr-draft">
      <header
        className="qlmr-banner qlmr-draft__head"
        data-variant="arena"
        style={styleVariables({ '--tile': GAME_COLOR_VARS[context.gameType] })}
      >
        <BannerEffectCanvas variant="arena" />
        <span className="qlmr-draft__glyph" aria-hidden="true">
          <GameGlyph gameType={context.gameType} layout="row" name="none" />
        </span>
        <div>
          <p className="qlmr-banner__eyebrow">THE ARENA</p>
          <h1 className="qlmr-banner__title">{DRAFT_STYLE_NAMES[style]}</h1>
          <p className="qlmr-banner__sub">{draftHeaderChips(context).join('  •  ')}</p>
        </div>
        <dl className="qlmr-draft__status">
          <dt>Match ID</dt>
          <dd>{lobbyCode}</dd>
          <dt>Status</dt>
          <dd className={classNames('qlmr-draft__dot', isFinished && 'is-ready')}>
            {isFinished ? 'Match Ready' : 'Draft In Progress'}
          </dd>
        </dl>
      </header>
      <ol className="qlmr-draft__steps" aria-label="Draft progress">
        {steps.map(({ key, label, hint }, index) => (
          <li
            key={key}
            className={classNames(index < active && 'is-done', index === active && 'is-active')}
            aria-current={index === active ? 'step' : undefined}
          >
            <span className="qlmr-draft__marker">{index < active ? '✓' : index + 1}</span>
            <strong>{label}</strong>
            {index === active && <span className="qlmr-draft__hint">{hint}</span>}
          </li>
        ))}
      </ol>
      <div className="qlmr-draft__phase">{children}</div>
      <div className="qlmr-draft__cards">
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
        <Panel eyebrow="How it works" title="Rules Summary">
          <ol className="qlmr-draft__rules">
            {steps.map(({ key, label, hint }, index) => (
              <li
                key={key}
                className={classNames(index < active && 'is-done', index === active && 'is-active')}
              >
                <strong>{label}</strong> {hint}
              </li>
            ))}
          </ol>
        </Panel>
        {preview !== undefined && <Preview {...{ draft, context }} item={preview} />}
      </div>
      {action && (
        <StickyActionBar
          ariaLabel="Draft actions"
          reasonId={REASON_ID}
          disabledReason={action.reason}
          primary={
            <button
              type="button"
              className="qlmr-btn qlmr-btn--primary qlmr-btn--lg qlmr-draft__action"
              disabled={action.reason !== undefined}
              aria-describedby={action.reason ? REASON_ID : undefined}
              onClick={onFirstClick(action.onPress)}
            >
              {action.label}
            </button>
          }
        />
      )}
    </div>
  );
}

interface PreviewProps {
  draft: DraftState;
  context: DraftMatchContext;
  item: string | null;
}

function Preview({ draft, context, item }: PreviewProps) {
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

export function deckName({ decks }: DraftState, id: string | null): string {
  return (id !== null && decks[id]?.name) || 'Unknown deck';
}

function HeroPreview({ slug }: { slug: string }) {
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
