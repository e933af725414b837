/*
 * Renders the report button for a table and leads the player to the report dialog. With a single
 * opponent the dialog opens directly; with several, a picker comes first and sets `chosen`. Both
 * views depend on `isOpen` and on whether a reported player is known, so only one of them is shown
 * at a time.
 */
import { useState } from 'react';
import { displayPlayerName } from '#shared/account/deleted-players';
import type { GameType } from '#shared/games/game-types';
import { classNames } from '#shared/lib/class-names';
import { ModalOverlay } from '../../core/kit/overlays/modal-overlay';
import { inPart } from '../../core/parts/in-part';
import { captureEventFrame } from '../evidence/capture-session';
import { useReportGate } from './report-gate';
import { type NamedPlayer, reportablePlayers } from './report-player';
import './report.css';

const ReportPlayerDialog = inPart(() => import('./report-player-dialog'), 'ReportPlayerDialog');

interface ReportPlayerButtonProps {
  myPlayerId: string;
  /** All players at the table, including the current one. */
  players: readonly NamedPlayer[];
  gameId?: string;
  gameType?: GameType;
  /** Ids of players who haven't confirmed that their camera shows the required areas. */
  cameraUnconfirmedIds?: readonly string[];
  className?: string;
}

/** Lets players report others at the same table. */
export function ReportPlayerButton({
  myPlayerId,
  players,
  gameId,
  gameType,
  cameraUnconfirmedIds = [],
  className,
}: ReportPlayerButtonProps) {
  const { blocked, message } = useReportGate();
  const [isOpen, setOpen] = useState(false);
  const [chosen, setChosen] = useState<NamedPlayer | null>(null);

  const candidates = reportablePlayers(players, myPlayerId);
  // `reportablePlayers` drops the entry with the player's own id, so a shorter list proves that
  // the player is at the table. For p1, the table p1 and p2 gives 1 < 2. The table p2 and p3 gives
  // 2 < 2, which is false, and no button appears.
  const isAtTable = candidates.length < players.length;
  if (!isAtTable || candidates.length === 0) return null;

  // Requests the frame before the dialog is opened, in the same click.
  const open = () => {
    captureEventFrame('report');
    setOpen(true);
  };
  // The choice has to be cleared too. Otherwise, the next opening would skip the picker and show
  // the dialog for the player chosen before.
  const close = () => {
    setOpen(false);
    setChosen(null);
  };
  // Derived on each render and not stored, so a sole opponent needs no choice. With several
  // opponents this is null until the picker calls `setChosen`.
  const reported = candidates.length === 1 ? candidates[0] : chosen;
  return (
    <>
      <button
        type="button"
        className={classNames('qlmr-btn qlmr-btn--ghost qlmr-btn--sm', className)}
        title={message ?? undefined}
        disabled={blocked}
        onClick={open}
      >
        Report
      </button>
      {isOpen && !reported && <PlayerPicker players={candidates} onChoose={setChosen} onClose={close} />}
      {isOpen && reported && (
        <ReportPlayerDialog
          reporterId={myPlayerId}
          reportedId={reported.id}
          reportedName={reported.displayName}
          gameId={gameId}
          gameType={gameType}
          cameraUnconfirmed={cameraUnconfirmedIds.includes(reported.id)}
          onClose={close}
        />
      )}
    </>
  );
}

interface PlayerPickerProps {
  players: readonly NamedPlayer[];
  onChoose: (player: NamedPlayer) => void;
  onClose: () => void;
}

/**
 * Only passes the choice on. The parent then replaces the picker with the dialog, so nothing is
 * closed here.
 */
function PlayerPicker({ players, onChoose, onClose }: PlayerPickerProps) {
  return (
    <ModalOverlay
      ariaLabel="Report Player"
      className="qlmr-overlay__panel qlmr-overlay__panel--narrow"
      onClose={onClose}
    >
      <div className="qlmr-report">
        <h2>Report Player</h2>
        <p>Which player do you want to report?</p>
        <div className="qlmr-report__players">
          {players.map((player) => (
            <button key={player.id} type="button" className="qlmr-btn" onClick={() => onChoose(player)}>
              {displayPlayerName(player.displayName)}
            </button>
          ))}
        </div>
        <div className="qlmr-actions">
          <button type="button" className="qlmr-btn qlmr-btn--ghost" onClick={onClose}>
            Cancel
          </button>
        </div>
      </div>
    </ModalOverlay>
  );
}
