/*
 * Lists the games that can be played online, each with its glyph and name.
 */
import { ONLINE_GAME_TYPES } from '../../content/games/game-lists';
import { GAME_COLOR_VARS, GAME_NAMES } from '../../content/games/game-names';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { styleVariables } from '../../core/kit/style-variables';
import './supported-games.css';

export function SupportedGames() {
  // Each item passes its game's colour to the stylesheet as `--game`. The written name is hidden
  // from screen readers.
  return (
    <ul className="qlmr-supported" aria-label="Supported games">
      {ONLINE_GAME_TYPES.map((gameType) => (
        <li key={gameType} style={styleVariables({ '--game': GAME_COLOR_VARS[gameType] })}>
          <GameGlyph gameType={gameType} name="none" layout="row" />
          <span className="qlmr-supported__name" aria-hidden="true">
            {GAME_NAMES[gameType]}
          </span>
        </li>
      ))}
    </ul>
  );
}
