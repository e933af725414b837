/*
 * Puts the frame around the view of a draft phase: a banner, the row of steps, the view itself,
 * cards about the match and, if there is something to press, a bar with one main button.
 * DraftLayout derives the style from the draft, and from the style both the steps and the index of
 * the current one, so that banner, stepper and rules card agree on how far the draft is. It keeps
 * no state: everything comes from the props, and a press goes out through the caller's action.
 */
import type { ReactNode } from 'react';
import type { DraftState } from '#shared/api/drafts';
import { classNames } from '#shared/lib/class-names';
import { GAME_COLOR_VARS } from '../../content/games/game-names';
import { BannerEffectCanvas } from '../../core/kit/banner/banner-effect-canvas';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { styleVariables } from '../../core/kit/style-variables';
import { DraftPreviewCard, type DraftProgress, MatchInfoCard, RulesSummaryCard } from './draft-cards';
import {
  DRAFT_STYLE_NAMES,
  type DraftMatchContext,
  draftHeaderChips,
  draftStepIndex,
  draftSteps,
  draftStyle,
} from './draft-context';
import './draft.css';

/**
 * The button refers to this id through aria-describedby, and the bar receives it as reasonId. Both
 * must stay the same, or the disabled button loses its link to the reason.
 */
const REASON_ID = 'draft-reason';

/**
 * A reason other than undefined disables the button. An empty text disables it too, but then the
 * button gets no aria-describedby.
 */
export interface DraftAction {
  label: string;
  onPress: () => void;
  /** Why the button is disabled. */
  reason?: string | undefined;
}

interface DraftLayoutProps {
  draft: DraftState;
  context: DraftMatchContext;
  lobbyCode: string;
  /** The selected item. Undefined hides the preview. */
  preview?: string | null;
  /**
   * Null and undefined both leave out the whole bar, whereas a null preview still renders its
   * card.
   */
  action?: DraftAction | null;
  children: ReactNode;
}

/** The common layout of all phases of a draft. */
export function DraftLayout({ draft, context, lobbyCode, preview, action, children }: DraftLayoutProps) {
  const style = draftStyle(draft);
  const steps = draftSteps(style);
  // An index equal to or above the number of steps means that the draft is finished, which turns
  // the status in the header to "Match Ready".
  const active = draftStepIndex(draft.phase, style);
  return (
    <div className="qlmr-draft">
      <DraftHeader
        {...{ context, lobbyCode }}
        title={DRAFT_STYLE_NAMES[style]}
        isFinished={active >= steps.length}
      />
      <PhaseStepper {...{ steps, active }} />
      <div className="qlmr-draft__phase">{children}</div>
      <div className="qlmr-draft__cards">
        <MatchInfoCard {...{ draft, context }} />
        <RulesSummaryCard {...{ steps, active }} />
        {preview !== undefined && <DraftPreviewCard {...{ draft, context }} item={preview} />}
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

interface DraftHeaderProps {
  context: DraftMatchContext;
  lobbyCode: string;
  title: string;
  isFinished: boolean;
}

function DraftHeader({ context, lobbyCode, title, isFinished }: DraftHeaderProps) {
  return (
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
        <h1 className="qlmr-banner__title">{title}</h1>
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
  );
}

/**
 * With three steps and an active index of 1, the markers read ✓, 2 and 3, and only the second step
 * shows its hint. Once the index is past the last step, all are ticked and none is marked as
 * current.
 */
function PhaseStepper({ steps, active }: DraftProgress) {
  return (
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
  );
}
