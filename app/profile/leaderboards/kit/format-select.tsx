/*
 * Lets the user narrow a view to one of the game's formats. The parent owns the value, and
 * choosing "All formats" reports an empty string rather than null.
 */
import { formatsFor } from '#shared/formats/formats';
import type { GameType } from '#shared/games/game-types';

interface FormatSelectProps {
  game: GameType;
  /** "" for all formats. */
  value: string;
  onChange: (format: string) => void;
}

export function FormatSelect({ game, value, onChange }: FormatSelectProps) {
  return (
    <select aria-label="Format" value={value} onChange={({ target }) => onChange(target.value)}>
      <option value="">All formats</option>
      {formatsFor(game).map(({ id, name }) => (
        <option key={id} value={id}>
          {name}
        </option>
      ))}
    </select>
  );
}
