/*
 * Renders one player as a list item, with the rank, the name cell, the wins and losses and the win
 * rate in a fixed order. `BoardLine` leaves slots for what differs between boards, and the
 * in-person and tournament tables fill them, among others with `BoardFigure`.
 */
import type { ReactNode } from 'react';
import type { TournamentLeaderboardRow } from '#shared/api/rankings';
import { classNames } from '#shared/lib/class-names';
import { WinRateBar } from '../../../core/kit/tiles/win-rate-bar';
import { winRateTone } from '../../../players/profile-figures';
import { PlayerCell } from './player-cell';
import { RankChip } from './rank-chip';
import './board.css';

interface BoardLineProps {
  player: TournamentLeaderboardRow;
  myId: string | null;
  /** Shown below the name. */
  details?: ReactNode;
  /** Shown before the wins and losses. */
  figure?: ReactNode;
  /** Shown after the wins and losses. */
  children?: ReactNode;
}

/** A player on a board without pages. */
export function BoardLine({ player, myId, details, figure, children }: BoardLineProps) {
  // `draws` can be absent from a row and then counts as 0, which hides its part: 5 wins and 2
  // losses read "5W 2L", and one draw adds "1D".
  const { rank, playerId, wins, losses, draws = 0, winRate } = player;
  const isMe = playerId === myId;
  return (
    <li className={classNames('qlmr-ranked-player', isMe && 'is-own')}>
      <RankChip rank={rank} />
      <PlayerCell player={player} isMe={isMe}>
        {details}
      </PlayerCell>
      {figure}
      <span>
        <b className="is-won">{wins}W</b> <b className="is-lost">{losses}L</b> {draws > 0 && <b>{draws}D</b>}
      </span>
      <WinRateBadge rate={winRate} />
      {children}
    </li>
  );
}

export function BoardFigure({ value, label }: { value: number; label: string }) {
  return (
    <span className="qlmr-ranking__figure">
      <strong>{value}</strong> {label}
    </span>
  );
}

/**
 * A null rate leaves the span empty but keeps it in the row. The winning colour starts at exactly
 * 50, so 50 gets the class and 49 doesn't.
 */
function WinRateBadge({ rate }: { rate: number | null }) {
  return (
    <span className={classNames('qlmr-ranking__rate', rate !== null && rate >= 50 && 'is-won')}>
      {rate !== null && (
        <>
          <WinRateBar percent={rate} color={`var(--${winRateTone(rate)})`} />
          {rate}%
        </>
      )}
    </span>
  );
}
