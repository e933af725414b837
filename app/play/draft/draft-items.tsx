/*
 * Provides the building blocks of the draft views: tiles for heroes and decks, the grid of a
 * player's roster, the panel for one side and the middle column with the phase. The tile decides
 * its looks and whether it is clickable from a state that the caller computes, so the rules of a
 * phase stay outside. Selection is held by the caller too: a click on a grid tile only reports the
 * new item, or null to clear it.
 */
import type { ReactNode } from 'react';
import type { DraftPlayer, DraftState } from '#shared/api/drafts';
import { classNames } from '#shared/lib/class-names';
import { BRING_COUNT } from '#shared/lobby/draft-modes';
import { drafterOf } from '#shared/lobby/draft-turns';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { PlayerLink } from '../../players/player-link';
import { DeckIdentityChips } from '../decks/deck-identity-chips';
import { useHeroNames } from '../roster/heroes';
import { type DraftMatchContext, deckName, draftStepIndex, draftSteps, draftStyle } from './draft-context';
import { PhaseTimerRing } from './phase-clock';
import '../match-setup/match-setup.css';
import './draft.css';
import './draft-items.css';

/**
 * Only `selectable` gives a button; `banned` and `picked` add a mark to the tile.
 */
export type TileState = 'selectable' | 'banned' | 'picked' | 'default';

interface DraftItemTileProps {
  draft: DraftState;
  context: DraftMatchContext;
  /**
   * A hero slug or a deck id, depending on the draft's `itemKind`.
   */
  item: string;
  state?: TileState;
  isSelected?: boolean;
  /**
   * Only has an effect on a selected tile, where it sets the class for a ban or a pick.
   */
  tone?: 'ban' | 'pick';
  onClick?: () => void;
}

/** A hero or a deck. It is only a button if it can be chosen now. */
export function DraftItemTile(props: DraftItemTileProps) {
  const { draft, context, item, state = 'default', isSelected = false, tone = 'pick', onClick } = props;
  const heroNames = useHeroNames();
  const isDeck = draft.itemKind === 'deck';
  // Hero names that can't be found are shown as the slug.
  const name = isDeck ? deckName(draft, item) : (heroNames.get(item) ?? item);
  // Shared by both elements below, so a tile keeps its classes and title when it changes between
  // button and plain box. The portrait gets an empty name because the name is already written
  // beside it.
  const look = {
    className: classNames(
      'qlmr-draft__tile',
      `is-${state}`,
      isDeck && 'is-deck',
      isSelected && `is-chosen ${tone}`,
    ),
    title: name,
  };
  const content = (
    <>
      {!isDeck && <HeroPortrait slug={item} name="" />}
      <span className="qlmr-draft__name">{name}</span>
      {isDeck && (
        <DeckIdentityChips gameType={context.gameType} identity={draft.decks[item]?.identity ?? []} />
      )}
      {state === 'banned' && <span className="qlmr-draft__stamp">BANNED</span>}
      {state === 'picked' && <span className="qlmr-draft__check">✓</span>}
    </>
  );
  // For all other states `onClick` is ignored, even if the caller passes one.
  if (state !== 'selectable') return <div {...look}>{content}</div>;
  return (
    <button type="button" {...look} aria-pressed={isSelected} onClick={onFirstClick(() => onClick?.())}>
      {content}
    </button>
  );
}

interface RosterGridProps {
  draft: DraftState;
  context: DraftMatchContext;
  ownerId: string;
  /**
   * Asked for each item on every render; it gets the owner as well, so it can look at that
   * player's bans or picks.
   */
  stateOf: (item: string, owner: DraftPlayer) => TileState;
  selection: string | null;
  tone: 'ban' | 'pick';
  onSelect: (item: string | null) => void;
}

export function RosterGrid({ draft, context, ownerId, stateOf, selection, tone, onSelect }: RosterGridProps) {
  const owner = drafterOf(draft, ownerId);
  // Without this player in the draft there is no roster to show.
  if (!owner) return null;
  return (
    <div className={classNames('qlmr-draft__roster', draft.itemKind === 'deck' && 'is-decks')}>
      {owner.roster.map((item) => {
        const state = stateOf(item, owner);
        // Both players may have brought the same hero, so check the owner, too.
        const isSelected = state === 'selectable' && item === selection;
        // A click on the selected tile clears the selection, so the player can change their mind
        // before sending. The items are used as keys, so a roster must not contain one twice.
        return (
          <DraftItemTile
            key={item}
            {...{ draft, context, item, tone, state, isSelected }}
            onClick={() => onSelect(isSelected ? null : item)}
          />
        );
      })}
    </div>
  );
}

interface DraftSidePanelProps {
  player: DraftPlayer;
  isSelf: boolean;
  /**
   * Left out if there is nothing to add, in which case the note isn't rendered.
   */
  summary?: string;
  children: ReactNode;
}

/**
 * The initial is decorative and hidden from screen readers, as the full name follows. An empty
 * display name gives a question mark.
 */
export function DraftSidePanel({ player, isSelf, summary, children }: DraftSidePanelProps) {
  return (
    <section
      className={classNames('qlmr-draft__side', isSelf && 'is-self')}
      aria-label={isSelf ? 'Your side' : "Opponent's side"}
    >
      <header>
        <span className="qlmr-draft__initial" aria-hidden="true">
          {player.displayName.slice(0, 1).toUpperCase() || '?'}
        </span>
        <PlayerLink playerId={player.id} displayName={player.displayName} liveSession />
        {isSelf ? '(You)' : <span className="qlmr-badge qlmr-badge--magenta">OPPONENT</span>}
      </header>
      {summary && <p className="qlmr-setup__note">{summary}</p>}
      {children}
    </section>
  );
}

/** In a blind draft, only whether the opponent has already picked is visible. */
export function BlindPickCard({ picked }: { picked: boolean }) {
  // Receives a boolean instead of the item, so the card can't show what was picked.
  return (
    <div className={classNames('qlmr-draft__blind', picked && 'is-picked')}>
      <span aria-hidden="true">?</span>
      {picked ? 'Picked' : 'Choosing...'}
    </div>
  );
}

/**
 * Reads, for example, "2/" followed by the number to bring and "Decks Submitted".
 */
export function submittedSummary({ itemKind }: DraftState, count: number): string {
  return `${count}/${BRING_COUNT} ${itemKind === 'deck' ? 'Decks' : 'Heroes'} Submitted`;
}

/** Puts the current player first. */
export function selfFirst({ players }: DraftState, playerId: string | null): DraftPlayer[] {
  // Copies the list first, because `sort` would reorder the draft's own array. If the second
  // player is the current one, the comparison gives 1 - 0 and moves them to the front. Without a
  // matching id each comparison gives 0, and the order stays as it was.
  return [...players].sort((one, other) => Number(other.id === playerId) - Number(one.id === playerId));
}

interface PhaseCentreProps {
  draft: DraftState;
  title: ReactNode;
  /**
   * Only passed on to the ring, which is rendered if the phase has an end time.
   */
  timeLeft: number;
  children: ReactNode;
}

/** The middle column: the current step and what the players must do. */
export function PhaseCentre({ draft, title, timeLeft, children }: PhaseCentreProps) {
  const style = draftStyle(draft);
  // Also the upper limit of the displayed number. Confirming a deck draft has index 3 and shows
  // "Phase 4 of 4"; the reveal has index 4, which would give 5 and is capped to 4.
  const count = draftSteps(style).length;
  return (
    <div className="qlmr-draft__centre">
      <p className="qlmr-panel__eyebrow">
        Phase {Math.min(draftStepIndex(draft.phase, style) + 1, count)} of {count}
      </p>
      <h2>{title}</h2>
      {draft.timerEndsAt !== null && <PhaseTimerRing phase={draft.phase} timeLeft={timeLeft} />}
      <p>{children}</p>
    </div>
  );
}
