/*
 * Draws the app icons at three sizes, then a glyph per game type in both layouts. The names come
 * from the shared lists, so a new entry appears here by itself.
 */
import { GAME_TYPES } from '#shared/games/game-types';
import { APP_ICONS } from '../../core/kit/icons/app-icons';
import { GameGlyph } from '../../core/kit/icons/game-glyph';
import { Icon } from '../../core/kit/icons/icon';

/**
 * Used for both width and height, one row of icons per size.
 */
const SIZES = [16, 24, 40];

export function Icons() {
  return SIZES.map((size) => (
    <div key={size} className="kit-page__row">
      {Object.keys(APP_ICONS).map((name) => (
        <span key={name} title={name}>
          <Icon name={name} width={size} height={size} />
        </span>
      ))}
    </div>
  ));
}

export function GameGlyphs() {
  return (['stack', 'row'] as const).map((layout) => (
    <div key={layout} className="kit-page__row">
      {GAME_TYPES.map((gameType) => (
        <GameGlyph key={gameType} gameType={gameType} layout={layout} />
      ))}
    </div>
  ));
}
