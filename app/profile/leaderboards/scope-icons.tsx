/*
 * Draws the icon of a leaderboard scope. The drawings are a record over all scopes, so adding a
 * scope to the type is a compile error until it has a drawing here.
 */
import type { ReactNode } from 'react';
import type { LeaderboardScope } from './views';

/** Shapes on a grid of 16 units. */
const DRAWINGS: Readonly<Record<LeaderboardScope, ReactNode>> = {
  /** A globe. */
  ranked: (
    <>
      <circle cx="8" cy="8" r="6" />
      <path d="M2 8h12M8 2C5.2 5.2 5.2 10.8 8 14M8 2c2.8 3.2 2.8 8.8 0 12" />
    </>
  ),
  /** A trophy. */
  tournament: (
    <path d="M5 2.5h6v3.2a3 3 0 0 1-6 0zM5 3.5H3.2c0 2 .7 3 2 3.2M11 3.5h1.8c0 2-.7 3-2 3.2M8 8.7V11M6.2 11h3.6l.7 1.8h-5zM4 14h8" />
  ),
  /** Two people. */
  throne_room: (
    <>
      <circle cx="5.8" cy="5" r="2" />
      <circle cx="11.2" cy="5.6" r="1.6" />
      <path d="M1.8 13c.2-2.8 1.8-4.2 4-4.2s3.8 1.4 4 4.2M11 9.4c1.9 0 3.1 1.2 3.2 3.4" />
    </>
  ),
};

/**
 * Only the outer size changes, while the grid stays at 16 units. At 14 pixels everything shrinks
 * to 7/8, including the lines. The icon is hidden from screen readers, so its surroundings must
 * name the scope.
 */
export function ScopeIcon({ scope, size = 14 }: { scope: LeaderboardScope; size?: number }) {
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 16 16"
      fill="none"
      stroke="currentColor"
      strokeWidth="1.3"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      {DRAWINGS[scope]}
    </svg>
  );
}
