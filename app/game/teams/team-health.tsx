/*
 * Lists the health of one team, marking the active player, teammates and lost connections. The
 * active player comes from the game store, the rest from the props.
 */
import type { GamePlayer } from '#shared/api/game-state';
import { classNames } from '#shared/lib/class-names';
import { PlayerLink } from '../../players/player-link';
import { HealthFigure } from '../hud/health-figure';
import { useGameStore } from '../session/game-store';
import './team-health.css';

/** The health of all players of a team, with a mark for the active one. */
export function TeamHealth({ players, me }: { players: readonly GamePlayer[]; me: GamePlayer }) {
  // Compared by reference below, so the mark needs the very object that is in `players`.
  const active = useGameStore((store) => store.getActivePlayer());
  const isMine = players.includes(me);
  return (
    <ul className={classNames('qlmr-team-health', isMine && 'is-mine')}>
      {players.map((player) => {
        // Whether a player counts as out is read from `isEliminated`, not derived from a health of
        // 0.
        const { id, displayName, health, isEliminated, isConnected } = player;
        // The viewer appears as "You" and without a link to a profile.
        const name = player === me ? 'You' : displayName;
        return (
          <li
            key={id}
            className={classNames(player === active && 'is-active', isMine && player !== me && 'is-teammate')}
          >
            {player === me ? name : <PlayerLink playerId={id} displayName={name} liveSession />}
            <HealthFigure whose={name} value={health} isOut={isEliminated} />
            {!isConnected && <span className="qlmr-badge qlmr-badge--red">Disconnected</span>}
          </li>
        );
      })}
    </ul>
  );
}
