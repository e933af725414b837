/*
 * Builds an SVG image as a string from a fixed table of shapes, with a single hue giving both the
 * dark background and the light piece.
 */
import { html, trustedMarkup } from '#shared/lib/markup';

/**
 * The shapes fit a 64 by 64 box and set no fill, so they take the group's colour. The evenodd rule
 * cuts the die's pips out as holes.
 */
const PIECES = {
  pawn: '<circle cx="32" cy="21" r="9"/><path d="M18 52c1-10 7-12 9-21h10c2 9 8 11 9 21z"/>',
  meeple:
    '<path d="M32 11a8 8 0 0 1 7 11c8 3 14 7 14 11h-9l6 19H37l-5-9-5 9H14l6-19h-9c0-4 6-8 14-11a8 8 0 0 1 7-11z"/>',
  die: '<path fill-rule="evenodd" d="M19 13h26a6 6 0 0 1 6 6v26a6 6 0 0 1-6 6H19a6 6 0 0 1-6-6V19a6 6 0 0 1 6-6zm4 6a4 4 0 1 0 0 8 4 4 0 0 0 0-8zm9 9a4 4 0 1 0 0 8 4 4 0 0 0 0-8zm9 9a4 4 0 1 0 0 8 4 4 0 0 0 0-8z"/>',
  crown: '<path d="M12 20l11 10 9-15 9 15 11-10-5 29H17z"/>',
} as const;

export type Piece = keyof typeof PIECES;

/** An avatar for players without an uploaded picture: a playing piece on a coloured background. */
export function drawPiece(piece: Piece, hue: number): string {
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
    <rect width="64" height="64" fill="hsl(${hue} 45% 32%)"/>
    <g fill="hsl(${hue} 80% 84%)">${trustedMarkup(PIECES[piece])}</g>
  </svg>`.toString();
}
