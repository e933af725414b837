/*
 * Holds the views for the phases in which players roll, ban, choose the order and pick. Each one
 * wraps its content in DraftLayout and reads the state of the phase from the draft prop, so
 * nothing is stored here. BanView and PickView share Sides: they hand it a stateOf function that
 * decides how each tile looks, and the selection comes back through the onSelect of the view
 * props. They send that selection with a separate action button, while OrderChoiceView sends its
 * answer straight from the click.
 */
import type { DraftPlayer, DraftRoll } from '#shared/api/drafts';
import { onFirstClick } from '../../core/kit/buttons/first-click';
import { Panel } from '../../core/kit/layout/panel';
import { PlayerLink } from '../../players/player-link';
import { useHeroNames } from '../roster/heroes';
import { deckName } from './draft-context';
import {
  DraftSidePanel,
  PhaseCentre,
  RosterGrid,
  selfFirst,
  submittedSummary,
  type TileState,
} from './draft-items';
import { DraftLayout } from './draft-layout';
import { draftTurnText } from './draft-turn-text';
import { type DraftViewProps, sendSelection } from './draft-views';
import { RollingDie } from './rolling-die';

/** Both players roll a die to decide who goes first in the next phase. */
export function DraftRollView(props: DraftViewProps & { title: string; rolls: readonly DraftRoll[] }) {
  // The rolls come in apart from the draft, so the same view serves any roll-off. A player without
  // an entry in rolls gets a null result, and the waiting line appears once there are two entries.
  const { draft, playerId, context, lobbyCode, title, rolls } = props;
  return (
    <DraftLayout {...{ draft, context, lobbyCode }}>
      <Panel accent="arena" eyebrow="Roll-off" title={title}>
        <div className="qlmr-draft__dice">
          {draft.players.map(({ id, displayName }) => (
            <div key={id}>
              <p>
                <PlayerLink playerId={id} displayName={displayName} liveSession />{' '}
                {id === playerId && '(you)'}
              </p>
              <RollingDie
                result={rolls.find((roll) => roll.playerId === id)?.roll ?? null}
                isSelf={id === playerId}
              />
            </div>
          ))}
        </div>
        {rolls.length === 2 && <p className="qlmr-draft__waiting">Resolving...</p>}
      </Panel>
    </DraftLayout>
  );
}

/**
 * Any itemKind other than 'deck' counts as heroes. The word is used in the hints of the action
 * button and for the title in PickView.
 */
const kindOf = ({ draft }: DraftViewProps) => (draft.itemKind === 'deck' ? 'deck' : 'hero');

/**
 * The name for the label of the action button. With nothing selected it is a general word, so
 * BanView shows "Ban Deck" or "Ban Character" until an item is chosen.
 */
function useActionItemName({ draft, selection }: DraftViewProps): string {
  // This hook has to run before the early return for decks, because React needs the same hooks in
  // each render.
  const names = useHeroNames();
  if (draft.itemKind === 'deck') return selection ? deckName(draft, selection) : 'Deck';
  // A hero without a known name is shown by its slug.
  return selection ? (names.get(selection) ?? selection) : 'Character';
}

interface SidesProps {
  /**
   * The complete props of the calling view, from which Sides takes the selection, the clock and
   * onSelect.
   */
  view: DraftViewProps;
  tone: 'ban' | 'pick';
  /**
   * Called with an item and the player who owns it, since the same viewer may select on one side
   * and not on the other.
   */
  stateOf: (item: string, owner: DraftPlayer) => TileState;
  title: React.ReactNode;
  text: string;
}

/** The heroes or decks of both players, with the phase between them. */
function Sides({ view, tone, stateOf, title, text }: SidesProps) {
  // stateOf and tone come from the calling view, everything else from the view props, so Sides
  // itself knows no rules of banning or picking.
  const { draft, context, playerId, selection, onSelect, timeLeft } = view;
  // The panels are built first and split into two variables so that the phase can be placed
  // between them. selfFirst decides which player comes first.
  const [first, second] = selfFirst(draft, playerId).map((player) => (
    <DraftSidePanel
      key={player.id}
      player={player}
      isSelf={player.id === playerId}
      summary={submittedSummary(draft, player.roster.length)}
    >
      <RosterGrid {...{ draft, context, stateOf, selection, tone, onSelect }} ownerId={player.id} />
    </DraftSidePanel>
  ));
  return (
    <div className="qlmr-draft__sides">
      {first}
      <PhaseCentre draft={draft} title={title} timeLeft={timeLeft}>
        {text}
      </PhaseCentre>
      {second}
    </div>
  );
}

export function BanView(props: DraftViewProps) {
  // These are taken out for the layout and the rules below, while props is also passed on whole to
  // the helpers and to Sides.
  const { draft, playerId, context, lobbyCode, isMyTurn, selection } = props;
  const actionItemName = useActionItemName(props);
  const kind = kindOf(props);
  const isBanner = playerId === draft.banFirstPlayerId;
  // A ban is stored on the player whose item was banned, one for each player, so counting the
  // players with a ban gives the number before "/2" in the title.
  const bans = draft.players.filter(({ bannedCharacterId }) => bannedCharacterId !== null).length;

  function stateOf(item: string, owner: DraftPlayer): TileState {
    // This comes first so that a banned item is never selectable, not even during the viewer's own
    // turn.
    if (item === owner.bannedCharacterId) return 'banned';
    // Bans are aimed at the other player's items, so the viewer's own side stays 'default'.
    // PickView has the opposite rule.
    return owner.id !== playerId && isBanner && isMyTurn ? 'selectable' : 'default';
  }
  // The selection is also passed as the preview of the layout. The action has a reason only while
  // nothing is selected.
  return (
    <DraftLayout
      {...{ draft, context, lobbyCode }}
      preview={selection}
      action={
        isBanner
          ? {
              label: `Ban ${actionItemName}`,
              onPress: () => sendSelection('draft:ban', props),
              reason: selection ? undefined : `Select a ${kind} to ban`,
            }
          : null
      }
    >
      <Sides
        view={props}
        tone="ban"
        stateOf={stateOf}
        title={
          <>
            BAN PHASE <small>({bans}/2)</small>
          </>
        }
        text={draftTurnText(draft, playerId)}
      />
    </DraftLayout>
  );
}

/**
 * There is no selection to confirm here: each button sends 'first' or 'second' directly, wrapped
 * in onFirstClick. The clock appears only if the draft has an end time for the phase.
 */
export function OrderChoiceView({ draft, playerId, context, lobbyCode, timeLeft, send }: DraftViewProps) {
  // Anyone else sees the turn text in place of the two buttons.
  const isChooser = playerId === draft.orderChoicePlayerId;
  return (
    <DraftLayout {...{ draft, context, lobbyCode }}>
      <Panel accent="arena" eyebrow="Turn order" title="Choose Your Order">
        <div className="qlmr-draft__order">
          {draft.timerEndsAt !== null && (
            <PhaseCentre draft={draft} title="ORDER" timeLeft={timeLeft}>
              {''}
            </PhaseCentre>
          )}
          {isChooser ? (
            <>
              <p>
                You won the roll! Choose to <strong data-accent="cyan">pick first and play first</strong>, or{' '}
                <strong data-accent="magenta">counter-pick and play second</strong>.
              </p>
              <div className="qlmr-draft__choices">
                <button
                  type="button"
                  className="qlmr-btn qlmr-btn--lg"
                  data-accent="cyan"
                  onClick={onFirstClick(() => send('draft:order_choice', { choice: 'first' }))}
                >
                  <strong>Pick First, Play First</strong>
                  <span>You pick and take the first turn</span>
                </button>
                <button
                  type="button"
                  className="qlmr-btn qlmr-btn--lg"
                  data-accent="magenta"
                  onClick={onFirstClick(() => send('draft:order_choice', { choice: 'second' }))}
                >
                  <strong>Counter-Pick, Play Second</strong>
                  <span>See their pick, then choose yours</span>
                </button>
              </div>
            </>
          ) : (
            <p className="qlmr-draft__waiting">{draftTurnText(draft, playerId)}</p>
          )}
        </div>
      </Panel>
    </DraftLayout>
  );
}

/**
 * Works like BanView, but the viewer chooses from their own items and the action depends on the
 * turn alone.
 */
export function PickView(props: DraftViewProps) {
  const { draft, playerId, context, lobbyCode, isMyTurn, selection } = props;
  const actionItemName = useActionItemName(props);
  const kind = kindOf(props);

  function stateOf(item: string, owner: DraftPlayer): TileState {
    // The ban is checked before the pick and both before the turn, so a banned or picked item
    // keeps its mark whoever's turn it is.
    if (item === owner.bannedCharacterId) return 'banned';
    if (item === owner.pickedCharacterId) return 'picked';
    // Only the viewer's own items can be picked. For example, a hero of the rival stays 'default'
    // even while it is the viewer's turn.
    return owner.id === playerId && isMyTurn ? 'selectable' : 'default';
  }
  return (
    <DraftLayout
      {...{ draft, context, lobbyCode }}
      preview={selection}
      action={
        isMyTurn
          ? {
              label: `Pick ${actionItemName}`,
              // Takes the whole props, as in BanView. Only the message name differs.
              onPress: () => sendSelection('draft:pick', props),
              reason: selection ? undefined : `Select a ${kind} to play`,
            }
          : null
      }
    >
      <Sides
        view={props}
        tone="pick"
        stateOf={stateOf}
        title={kind === 'deck' ? 'PICK YOUR DECK' : 'PICK YOUR CHARACTER'}
        text={draftTurnText(draft, playerId)}
      />
    </DraftLayout>
  );
}
