/*
 * Turns a list of lobby shapes into toggle buttons and reports a click as a change of mode and
 * player limit. No state is kept here: the caller decides through isChosen which button looks
 * pressed, so a click shows only once the caller answers differently.
 */
import { isLobbyShapeOpen, LOBBY_SHAPE_BLOCKED } from '#shared/lobby/open-lobbies';
import type { TeamMode } from '#shared/lobby/team-modes';
import type { SettingsRowsProps } from './settings-rows';

export interface LobbyShape {
  /**
   * Also the React key of the button, so labels must differ within one list.
   */
  label: string;
  mode: TeamMode;
  maxPlayers: number;
}

interface ShapeButtonsProps extends SettingsRowsProps {
  shapes: readonly LobbyShape[];
  isChosen: (shape: LobbyShape) => boolean;
}

/** Selects the number of players and teams. */
export function ShapeButtons({ settings, onChange, shapes, isChosen }: ShapeButtonsProps) {
  const { gameType = 'DICE_THRONE', format } = settings;
  return (
    <div className="qlmr-setting__chips">
      {shapes.map((shape) => {
        const { label, mode, maxPlayers } = shape;
        // Asked again in each render, with the current game and format.
        const isOpen = isLobbyShapeOpen(gameType, mode, maxPlayers, format);
        return (
          <button
            key={label}
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-pressed={isChosen(shape)}
            disabled={!isOpen}
            onClick={() => onChange({ mode, maxPlayers })}
          >
            {label}{' '}
            {!isOpen && (
              <span className="qlmr-badge" title={LOBBY_SHAPE_BLOCKED.message}>
                Coming Soon
              </span>
            )}
          </button>
        );
      })}
    </div>
  );
}
