import { useState } from 'react';
import { ConfirmDialog } from '../../../core/kit/overlays/confirm-dialog';
import { useLiveTournamentStore } from '../live-tournament-store';

const QUESTIONS = {
  host: {
    title: 'Cancel the tournament?',
    message: "It can't go on without its host: everybody who has joined leaves it, too.",
    confirmLabel: 'Cancel Tournament',
  },
  player: {
    title: 'Leave the tournament?',
    message: 'It goes on without you: you lose the matches that you still have.',
    confirmLabel: 'Leave Tournament',
  },
} as const;

interface LeaveButtonProps {
  playerId: string;
  /** Not needed on pages of a running tournament: they redirect to the lobby by themselves. */
  onLeft?: () => void;
}

/** The button to leave a tournament. It asks for confirmation if the player is the host or still in the tournament. */
export function LeaveButton({ playerId, onLeft }: LeaveButtonProps) {
  const isHost = useLiveTournamentStore((store) => store.isHost());
  const isPlaying = useLiveTournamentStore(
    ({ tournament, myParticipant }) =>
      tournament?.status !== 'LOBBY' && myParticipant()?.isEliminated === false,
  );
  const [isAsked, setAsked] = useState(false);
  const leave = () => {
    useLiveTournamentStore.getState().leaveTournament(playerId);
    onLeft?.();
  };
  return (
    <>
      <button
        type="button"
        className="qlmr-btn"
        onClick={() => (isHost || isPlaying ? setAsked(true) : leave())}
      >
        Leave
      </button>
      {isAsked && (
        <ConfirmDialog
          {...QUESTIONS[isHost ? 'host' : 'player']}
          cancelLabel="Stay"
          onConfirm={leave}
          onCancel={() => setAsked(false)}
        />
      )}
    </>
  );
}
