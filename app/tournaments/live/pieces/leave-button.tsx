import { useState } from 'react';
import { useNavigate } from 'react-router';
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

/** The way out of a tournament that isn't over. Whoever takes something from others or themselves with it is asked. */
export function LeaveButton({ playerId }: { playerId: string }) {
  const isHost = useLiveTournamentStore((store) => store.isHost());
  const isPlaying = useLiveTournamentStore(
    ({ tournament, myParticipant }) =>
      tournament?.status !== 'LOBBY' && myParticipant()?.isEliminated === false,
  );
  const [isAsked, setAsked] = useState(false);
  const navigate = useNavigate();
  async function leave(): Promise<void> {
    // First, since the screens of a tournament lead elsewhere without one.
    await navigate('/');
    useLiveTournamentStore.getState().leaveTournament(playerId);
  }
  return (
    <>
      <button
        type="button"
        className="qlmr-btn"
        onClick={() => (isHost || isPlaying ? setAsked(true) : void leave())}
      >
        Leave
      </button>
      {isAsked && (
        <ConfirmDialog
          {...QUESTIONS[isHost ? 'host' : 'player']}
          cancelLabel="Stay"
          onConfirm={() => void leave()}
          onCancel={() => setAsked(false)}
        />
      )}
    </>
  );
}
