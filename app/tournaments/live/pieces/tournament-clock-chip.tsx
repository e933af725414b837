import { useEffect } from 'react';
import { SECOND_MS } from '#shared/lib/dates';
import { tournamentCodeFromRoomCode } from '#shared/tournament/live-tournaments';
import { useLiveTournamentStore } from '../live-tournament-store';
import { formatClock, roundTimeBanner } from './round-clock-texts';
import { useRoundClock } from './use-round-clock';
import './tournament-clock-chip.css';

const REFRESH_MS = 30 * SECOND_MS;

/** The round clock over the table of a tournament's match. It shows what is known, and opens no connection for it. */
export function TournamentClockChip({ roomCode }: { roomCode: string }) {
  const code = tournamentCodeFromRoomCode(roomCode);
  const connected = useLiveTournamentStore((store) => store.connected);
  const clock = useRoundClock();

  useEffect(() => {
    if (!code || !connected) return;
    const refresh = () => useLiveTournamentStore.getState().refreshClock(code);
    refresh();
    const timer = setInterval(refresh, REFRESH_MS);
    return () => clearInterval(timer);
  }, [code, connected]);

  if (!clock || clock.payload.code !== code || clock.state === 'external' || clock.state === 'idle')
    return null;
  const isUp = clock.state === 'time';
  const { heading, detail } = roundTimeBanner(clock.payload.extraTurnsRule);
  return (
    <div className="qlmr-clock-chip">
      {isUp ? (
        <output className="qlmr-clock-chip__time">
          <strong>{heading}</strong> {detail}
        </output>
      ) : (
        <div role="timer" aria-label="Round clock">
          {formatClock(clock.remainingSec)}
          {clock.state === 'paused' && <span>Paused</span>}
        </div>
      )}
    </div>
  );
}
