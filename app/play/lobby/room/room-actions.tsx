/*
 * Offers the actions of a lobby room, as far as the rules passed in allow them. Readiness and the
 * start of the match are sent as commands, and the buttons change only when new props come back; a
 * draft is started by the caller through onStartDraft. A lobby without a host gets a note about
 * its automatic start. The hint about decks stands above the buttons and also blocks nothing by
 * itself: decksOk does that.
 */
import { type ReactNode, useId } from 'react';
import type { LobbyState } from '#shared/api/lobbies';
import { classNames } from '#shared/lib/class-names';
import { DraftMode } from '#shared/lobby/draft-modes';
import { onFirstClick } from '../../../core/kit/buttons/first-click';
import { GoButton } from '../../../core/kit/buttons/go-button';
import { type LobbyRules, lobbyStartBlocker, startHeroes } from '../lobby-rules';
import { useLobbyStore } from '../lobby-store';
import { sendToLobby } from '../send-to-lobby';
import './room-actions.css';

interface RoomActionsProps {
  lobby: LobbyState | null;
  rules: LobbyRules;
  randomHero: string | null;
  onStartDraft: () => void;
}

/** The buttons to get ready and to start the match. */
export function RoomActions({ lobby, rules, randomHero, onStartDraft }: RoomActionsProps) {
  // Two flags decide about the start buttons. With goesToDraft alone, both appear and "Start
  // Draft" is highlighted; with needsDraft as well, only the draft is left; with neither, only the
  // match can be started. The draft passes false for the random pick, so a missing random hero
  // blocks only the direct start.
  const { isHost, canManage, hasHost, allReady, needsRandomPick, needsDraft, goesToDraft, deckHint } = rules;
  // Lets the code below read both before the lobby has arrived. The start buttons and the note
  // still check for the lobby itself.
  const { players = [], settings = {} } = lobby ?? {};

  function start(): void {
    if (!lobby) return;
    // Read at the time of the click, so the component needn't subscribe to the id and gets its
    // latest value.
    const { playerId } = useLobbyStore.getState();
    sendToLobby('start_game', { characterIds: startHeroes(lobby, { playerId, randomHero }) });
  }

  return (
    <div className="qlmr-room-actions">
      {deckHint && <p className="qlmr-room-actions__blocker">{deckHint}</p>}
      <div className="qlmr-room-actions__strip">
        <ReadyButton rules={rules} />
        {lobby && canManage && goesToDraft && (
          <StartButton
            isUsual
            blocker={lobbyStartBlocker(players.length, allReady, false)}
            onClick={onStartDraft}
          >
            Start Draft
          </StartButton>
        )}
        {lobby && canManage && !needsDraft && (
          <StartButton
            isUsual={!goesToDraft}
            blocker={lobbyStartBlocker(players.length, allReady, needsRandomPick)}
            onClick={start}
          >
            {rules.isDiceThrone && settings.selectionMode === DraftMode.DRAFT ? 'Quick Play' : 'Start Game'}
          </StartButton>
        )}
        {isHost && (
          <GoButton className="qlmr-btn qlmr-btn--lg" title="Host Dashboard & Overlays" to="/host">
            Host
          </GoButton>
        )}
      </div>
      {lobby && !hasHost && (
        <p className="qlmr-room-actions__note">
          {allReady && players.length === settings.maxPlayers
            ? 'All players ready — starting game...'
            : `Game auto-starts when all ${settings.maxPlayers ?? 2} players are ready`}
        </p>
      )}
    </div>
  );
}

function ReadyButton({ rules }: Pick<RoomActionsProps, 'rules'>) {
  const { me, cameraBlocked, decksOk, deckHint } = rules;
  // Without me the button shows "Mark Ready", and a click sends nothing.
  const isReady = me?.isReady ?? false;
  // Sends the opposite of the state shown. The label follows only when the rules bring the new
  // state, so it doesn't run ahead of the service.
  const change = () => me && sendToLobby('player_ready', { ready: !isReady });
  const label = isReady ? 'Ready!' : 'Mark Ready';
  return (
    <button
      type="button"
      className={classNames(
        'qlmr-btn qlmr-btn--lg qlmr-room-actions__ready',
        !isReady && 'qlmr-btn--primary',
      )}
      aria-pressed={isReady}
      title={cameraBlocked ? 'Set up camera zones first' : (deckHint ?? undefined)}
      disabled={cameraBlocked || !decksOk}
      onClick={onFirstClick(change)}
    >
      {cameraBlocked ? 'Set Up Zones First' : label}
    </button>
  );
}

interface StartButtonProps {
  /** Highlights the button, if there are two ways to start. */
  isUsual: boolean;
  /** Why the button is disabled, or null. */
  blocker: string | null;
  onClick: () => void;
  children: ReactNode;
}

/**
 * The blocker controls the whole button: a text disables it, takes away the highlight and appears
 * beside it as its description, while null leaves it enabled.
 */
function StartButton({ isUsual, blocker, onClick, children }: StartButtonProps) {
  // Two start buttons can be on the page together, so each hint needs an id of its own.
  const hintId = useId();
  return (
    <div className="qlmr-room-actions__start">
      <button
        type="button"
        className={classNames('qlmr-btn qlmr-btn--lg', isUsual && !blocker && 'qlmr-btn--primary')}
        aria-describedby={blocker ? hintId : undefined}
        disabled={blocker !== null}
        onClick={() => onClick()}
      >
        {children}
      </button>
      {blocker && <span id={hintId}>{blocker}</span>}
    </div>
  );
}
