/*
 * Draws the emblem of a game, with or without its name, from the game's entry in the catalog. The
 * entry supplies the tile's colour, both forms of the name and the key into the two tables of
 * drawings. The stroke width follows the drawing that was found, not the size that was asked for.
 */
import { TABLE } from '#shared/games/catalog';
import { GLYPH_STROKE, GLYPH_STROKE_COMPACT, GLYPH_VIEWBOX } from '#shared/glyphs/drawing';
import { GAME_GLYPHS } from '#shared/glyphs/game-glyphs';
import { GAME_GLYPHS_COMPACT } from '#shared/glyphs/game-glyphs-compact';
import { classNames } from '#shared/lib/class-names';
import { ownValue } from '#shared/lib/records';
import { styleVariables } from '../style-variables';
import './game-glyph.css';

interface GameGlyphProps {
  gameType: string;
  /**
   * With `none` the wrapper takes the role of an image and the full label, because the svg itself
   * is hidden from screen readers.
   */
  name?: 'short' | 'label' | 'none';
  layout?: 'stack' | 'row';
  /** Use the simplified emblem for small sizes. Default: true for rows. */
  small?: boolean;
  className?: string;
}

export function GameGlyph({
  gameType,
  name = 'short',
  layout = 'stack',
  small = layout === 'row',
  className,
}: GameGlyphProps) {
  const game = ownValue(TABLE, gameType);
  if (!game) return null;
  // Undefined if the game has no simplified drawing. Stroke and markup then both fall back to the
  // detailed one, so `LORCANA` in a row gets a width of 2.5, not 4.
  const compact = small ? ownValue(GAME_GLYPHS_COMPACT, game.glyph) : undefined;
  return (
    <span
      className={classNames('qlmr-glyph', layout === 'row' && 'qlmr-glyph--row', className)}
      style={styleVariables({ '--tile': game.brandVar })}
      {...(name === 'none' && { role: 'img', 'aria-label': game.label })}
    >
      <svg
        className="qlmr-glyph__icon"
        viewBox={GLYPH_VIEWBOX}
        fill="none"
        stroke="currentColor"
        strokeWidth={compact ? GLYPH_STROKE_COMPACT : GLYPH_STROKE}
        strokeLinecap="round"
        strokeLinejoin="round"
        aria-hidden="true"
        focusable="false"
        // biome-ignore lint/security/noDangerouslySetInnerHtml: the markup is part of the kit.
        dangerouslySetInnerHTML={{ __html: compact ?? GAME_GLYPHS[game.glyph] }}
      />
      {name !== 'none' && (
        <span className="qlmr-glyph__name">{name === 'label' ? game.label : game.shortLabel}</span>
      )}
    </span>
  );
}
