import { useEffect } from 'react';
import { formatTimer } from '#shared/lib/clock-times';
import { SECOND_MS } from '#shared/lib/dates';
import { tournamentCodeFromRoomCode } from '#shared/tournament/live-tournaments';
import { useLiveTournamentStore } from '../live-tournament-store';
import { roundTimeBanner } from './round-clock-texts';
import { useRoundClock } from './use-round-clock';
import './tournament-clock-chip.css';

const REFRESH_MS = 30 * SECOND_MS;

/** The clock of the tournament to which this table belongs, or null for other tables. */
function useClockAtTable(roomCode: string) {
  const clock = useRoundClock();
  return clock?.payload.code === tournamentCodeFromRoomCode(roomCode) ? clock : null;
}

/** The clock of the round, shown over the table. */
export function TournamentClockChip({ roomCode }: { roomCode: string }) {
  const code = tournamentCodeFromRoomCode(roomCode);
  const connected = useLiveTournamentStore((store) => store.connected);
  const clock = useClockAtTable(roomCode);

  useEffect(() => {
    if (!code || !connected) return;
    const refresh = () => useLiveTournamentStore.getState().refreshClock(code);
    refresh();
    const timer = setInterval(refresh, REFRESH_MS);
    return () => clearInterval(timer);
  }, [code, connected]);

  if (clock?.state !== 'running' && clock?.state !== 'paused') return null;
  return (
    <div className="qlmr-clock-chip">
      <div role="timer" aria-label="Round clock">
        {formatTimer(clock.remainingSec)}
        {clock.state === 'paused' && <span>Paused</span>}
      </div>
    </div>
  );
}

/** Explains how the match ends after the time is up. It has a line of its own. */
export function RoundTimeNotice({ roomCode }: { roomCode: string }) {
  const clock = useClockAtTable(roomCode);
  if (clock?.state !== 'time') return null;
  const { heading, detail } = roundTimeBanner(clock.payload.extraTurnsRule);
  return (
    <output className="qlmr-round-time">
      <strong>{heading}</strong> {detail}
    </output>
  );
}
