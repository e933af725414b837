/*
 * Lets the user pick one player from a list; the parent keeps the choice and receives the id of
 * the new one.
 */
import type { GamePlayer } from '#shared/api/game-state';
import { PlayerLink } from '../../players/player-link';

interface PlayerPickerProps {
  name: string;
  label: string;
  players: readonly GamePlayer[];
  /**
   * Undefined if there is nobody to show. The label then appears as plain text instead of a
   * control.
   */
  chosen: GamePlayer | undefined;
  /**
   * Compared by reference, so "(You)" appears only if this is the same object as in `players`.
   */
  me: GamePlayer;
  onChoose: (playerId: string) => void;
}

/** Selects one of several players. A single one is shown as a name. */
export function PlayerPicker({ name, label, players, chosen, me, onChoose }: PlayerPickerProps) {
  if (!chosen) return <strong>{label}</strong>;
  if (players.length === 1) {
    return <PlayerLink playerId={chosen.id} displayName={chosen.displayName} liveSession />;
  }
  return (
    <select
      name={name}
      aria-label={label}
      value={chosen.id}
      onChange={({ target }) => onChoose(target.value)}
    >
      {players.map((player) => (
        <option key={player.id} value={player.id}>
          {player.displayName}
          {player === me && ' (You)'}
        </option>
      ))}
    </select>
  );
}
