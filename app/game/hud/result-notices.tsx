import { useEffect, useState } from 'react';
import { SECOND_MS } from '#shared/lib/dates';
import { RoundTimeNotice } from '../../tournaments/live/pieces/tournament-clock-chip';
import { useGameStore } from '../session/game-store';
import { unconfirmedLine } from '../summary/outcome';
import { type DeclaredResult, useDeclaredResult } from './use-declared-result';
import './result-notices.css';

const REJECTION_SHOWN_MS = 12 * SECOND_MS;

/** Notices above the table: the end of the round, and the state of a declared result. */
export function ResultNotices() {
  const roomCode = useGameStore(({ gameState }) => gameState?.roomCode ?? '');
  return (
    <>
      <RoundTimeNotice roomCode={roomCode} />
      <ResultUnconfirmedBanner />
      <DeclaredResultNotice />
    </>
  );
}

/** Says why the match ended without a result. */
function ResultUnconfirmedBanner() {
  const resultUnconfirmed = useGameStore((store) => store.resultUnconfirmed);
  const resultUnconfirmedReason = useGameStore((store) => store.resultUnconfirmedReason);
  if (!resultUnconfirmed) return null;
  return (
    <p className="qlmr-result-notice" role="status">
      {unconfirmedLine(resultUnconfirmedReason)}
    </p>
  );
}

/**
 * Tells the side that declared a result whether it is pending or rejected. The other side gets
 * `ResultDeclarationDialog`.
 */
function DeclaredResultNotice() {
  const declared = useDeclaredResult();
  const isOver = useGameStore(
    ({ gameState, resultUnconfirmed }) => gameState?.isFinished || resultUnconfirmed,
  );
  const isAsked = declared?.isOurs ?? false;
  const [last, setLast] = useState({ isAsked, isRejected: false });
  // If the match is over, the declaration hasn't been rejected, even if the host later undoes the finish.
  if (isAsked !== last.isAsked) setLast({ isAsked, isRejected: last.isAsked && !isOver });
  const { isRejected } = last;

  useEffect(() => {
    if (!isRejected) return;
    const timer = setTimeout(() => setLast({ isAsked: false, isRejected: false }), REJECTION_SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isRejected]);

  if (isOver || !(isAsked || isRejected)) return null;
  return (
    <p className="qlmr-result-notice" role="status">
      {declared?.isOurs
        ? `${declarationIn(declared)} Waiting for your opponent to confirm...`
        : 'Your opponent rejected the result. The match goes on.'}
    </p>
  );
}

function declarationIn({ isMine, declaredByName, result }: DeclaredResult): string {
  const outcome = result === 'win' ? 'won' : 'lost';
  return isMine
    ? `You declared that you ${outcome}.`
    : `${declaredByName} declared that your team ${outcome}.`;
}
