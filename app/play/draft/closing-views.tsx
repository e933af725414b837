/*
 * Shows the closing phases of a draft: the pick from random offers, the confirmation and the
 * reveal. The views keep almost no state. They read the draft they are given, derive both sides
 * from the player's id, and send an event to move on, so the next phase only appears when a
 * changed draft comes in through the props. The confirm and reveal views share `Picked` to show
 * what a player starts with, and all three put their one main button into the layout's `action`.
 */
import { Fragment, useEffect, useState } from 'react';
import type { DraftPlayer, DraftState } from '#shared/api/drafts';
import { classNames } from '#shared/lib/class-names';
import { drafterOf, isBlindDraft, rivalOf } from '#shared/lobby/draft-turns';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Panel } from '../../core/kit/layout/panel';
import { PlayerLink } from '../../players/player-link';
import { useHeroNames } from '../roster/heroes';
import { type DraftMatchContext, deckName } from './draft-context';
import { BlindPickCard, DraftItemTile, DraftSidePanel, PhaseCentre } from './draft-items';
import { DraftLayout } from './draft-layout';
import { draftTurnText } from './draft-turn-text';
import { type DraftViewProps, sendSelection } from './draft-views';
import '../match-setup/match-setup.css';
import './closing-views.css';

/**
 * How long the offered heroes stay covered after the view appears, in milliseconds.
 */
const HIDDEN_MS = 900;

/** Each player chooses one of three random heroes. */
export function RandomPickView(props: DraftViewProps) {
  const { draft, playerId, context, lobbyCode, timeLeft, selection, onSelect } = props;
  const names = useHeroNames();
  const [isRevealed, setRevealed] = useState(false);
  // Starts once per mount, so later changes of the draft don't cover the heroes again. The cleanup
  // stops the timer if the view is left earlier.
  useEffect(() => {
    const timer = setTimeout(() => setRevealed(true), HIDDEN_MS);
    return () => clearTimeout(timer);
  }, []);
  // Either side can be missing, in which case its panel isn't rendered.
  const own = drafterOf(draft, playerId);
  const rival = rivalOf(draft, playerId);
  // `selection` is the local, changeable choice, while `picked` comes from the draft. Once
  // `picked` is set, the accept button disappears and the tiles are locked.
  const picked = own?.pickedCharacterId ?? null;
  // The tiles are disabled while covered, so no hero can be chosen unseen.
  const canChoose = isRevealed && picked === null;
  return (
    <DraftLayout
      {...{ draft, context, lobbyCode }}
      preview={isRevealed ? (selection ?? picked) : null}
      action={
        picked === null
          ? {
              label: 'Accept Hero',
              // Passes all the props, since the selection to send is among them. Without a
              // selection, the action carries a reason telling the player to choose first.
              onPress: () => sendSelection('draft:pick', props),
              reason: selection ? undefined : 'Choose one of your 3 heroes',
            }
          : null
      }
    >
      <div className="qlmr-draft__sides">
        {own && (
          <DraftSidePanel player={own} isSelf summary="3 heroes from your collection">
            <div className="qlmr-draft__roster">
              {own.offers?.map((slug) => {
                // The tile stays marked after the pick is accepted, even if the local selection
                // has been reset by then.
                const isChosen = slug === selection || slug === picked;
                // A click on the selected hero sends null and so clears the selection. Until the
                // reveal the tile only shows a question mark, without the portrait or the name.
                return (
                  <button
                    key={slug}
                    type="button"
                    className={classNames('qlmr-draft__tile is-selectable', isChosen && 'is-chosen pick')}
                    aria-pressed={isChosen}
                    disabled={!canChoose}
                    onClick={onFirstClick(() => onSelect(slug === selection ? null : slug))}
                  >
                    {isRevealed ? (
                      <>
                        <HeroPortrait slug={slug} name="" />
                        <span className="qlmr-draft__name">{names.get(slug) ?? slug}</span>
                      </>
                    ) : (
                      <span className="qlmr-draft__waiting">?</span>
                    )}
                  </button>
                );
              })}
            </div>
            {picked && <p className="qlmr-draft__waiting">Waiting for your opponent...</p>}
            <p className="qlmr-setup__note">
              <button type="button" className="qlmr-btn qlmr-btn--sm" disabled>
                Roll Again
              </button>{' '}
              Not available in this mode
            </p>
          </DraftSidePanel>
        )}
        <PhaseCentre draft={draft} title="PICK 1 OF 3" timeLeft={timeLeft}>
          {draftTurnText(draft, playerId)}
        </PhaseCentre>
        {rival && (
          <DraftSidePanel player={rival} isSelf={false}>
            <BlindPickCard picked={rival.hasPicked ?? false} />
          </DraftSidePanel>
        )}
      </div>
    </DraftLayout>
  );
}

interface PickedProps {
  draft: DraftState;
  context: DraftMatchContext;
  /**
   * Null if the draft has no such player; the view then shows a question mark.
   */
  player: DraftPlayer | null;
}

/** The hero or deck with which a player starts the match. */
function Picked({ draft, context, player }: PickedProps) {
  const names = useHeroNames();
  // Also null for a player who hasn't picked yet.
  const item = player?.pickedCharacterId ?? null;
  // Falls back from the hero's name to the slug, and to "Unknown" without a pick. In a deck draft
  // `item` is a deck id, so this name isn't used and `deckName` finds the text instead.
  const heroName = (item && (names.get(item) ?? item)) || 'Unknown';
  return (
    <div className="qlmr-draft__picked">
      {item ? (
        <DraftItemTile {...{ draft, context, item }} state="picked" />
      ) : (
        <span className="qlmr-draft__blind">?</span>
      )}
      <strong>{draft.itemKind === 'deck' ? deckName(draft, item) : heroName}</strong>
    </div>
  );
}

/**
 * Only the player whose turn it is gets the button. The list shows for both whether they have
 * confirmed, as stated by the draft. In a blind draft the opponent's panel reveals no more than
 * whether a pick was made.
 */
export function ConfirmPickView({ draft, playerId, context, lobbyCode, isMyTurn, send }: DraftViewProps) {
  // Used for the blind card only; the names in the list come from `draft.players`.
  const rival = rivalOf(draft, playerId);
  return (
    <DraftLayout
      {...{ draft, context, lobbyCode }}
      action={isMyTurn ? { label: 'Confirm Pick', onPress: () => send('draft:confirm', {}) } : null}
    >
      <div className="qlmr-draft__select">
        <Panel accent="arena" eyebrow="Your pick" title="CONFIRM YOUR PICK">
          <Picked {...{ draft, context }} player={drafterOf(draft, playerId)} />
          <ul className="qlmr-draft__confirmed">
            {draft.players.map(({ id, displayName, confirmed }) => (
              <li key={id}>
                {displayName}:{' '}
                <strong className={confirmed ? 'is-done' : ''}>
                  {confirmed ? 'Confirmed' : 'Waiting...'}
                </strong>
              </li>
            ))}
          </ul>
        </Panel>
        {isBlindDraft(draft) && rival && (
          <DraftSidePanel player={rival} isSelf={false}>
            <BlindPickCard picked={rival.hasPicked ?? false} />
          </DraftSidePanel>
        )}
      </div>
    </DraftLayout>
  );
}

/**
 * Shows both picks side by side, with "VS" placed before the second player.
 */
export function RevealView({ draft, context, lobbyCode, send }: DraftViewProps) {
  // The view also serves after the reveal phase. It then has no skip button and says that the game
  // is starting.
  const isShowing = draft.phase === 'REVEAL';
  return (
    <DraftLayout
      {...{ draft, context, lobbyCode }}
      action={isShowing ? { label: 'Skip to Game', onPress: () => send('draft:skip_reveal', {}) } : null}
    >
      <Panel accent="arena" eyebrow="The match" title="MATCH READY">
        <div className="qlmr-draft__match">
          {draft.players.map((player, index) => (
            <Fragment key={player.id}>
              {index === 1 && <strong className="qlmr-draft__versus">VS</strong>}
              <div>
                <Picked {...{ draft, context, player }} />
                <PlayerLink playerId={player.id} displayName={player.displayName} liveSession />
              </div>
            </Fragment>
          ))}
        </div>
        {!isShowing && <p className="qlmr-draft__waiting">Starting game...</p>}
      </Panel>
    </DraftLayout>
  );
}
