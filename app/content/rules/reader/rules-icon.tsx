/*
 * Keeps a table of small SVG drawings and draws one of them by name inside a `LineIcon`. The names
 * come from rulebook data, so they are plain strings that may be missing or unknown. The drawings
 * hold shapes without colours or stroke widths of their own, and their coordinates lie between 0
 * and 24, so a new one should keep to that scale to match the rest.
 */
import type { ReactNode } from 'react';
import { ownValue } from '#shared/lib/records';
import { LineIcon } from '../../../core/kit/icons/line-icon';

/** Rulebooks refer to these icons by name. */
export const RULES_ICON_GLYPHS = {
  players: (
    <>
      <circle cx="9" cy="8" r="3.5" />
      <path d="M2.5 20a6.5 6.5 0 0 1 13 0M15.5 4.800a3.5 3.5 0 0 1 0 6.400M18 14.500a6.5 6.5 0 0 1 3.5 5.5" />
    </>
  ),
  clock: (
    <>
      <circle cx="12" cy="12" r="9" />
      <path d="M12 6.500V12l3.5 2.5" />
    </>
  ),
  hero: (
    <>
      <circle cx="11" cy="10.5" r="4" />
      <path d="M3.5 21a7.5 7.5 0 0 1 15 0M18.5 2.500v4M16.5 4.500h4" />
    </>
  ),
  swords: (
    <path d="M4 4h3l10.5 10.500M20 4h-3L6.5 14.500M14.5 17.500l3-3M17 16l3.5 3.500M9.5 17.500l-3-3M7 16l-3.5 3.5" />
  ),
  deck: (
    <>
      <rect x="4" y="3" width="12" height="17" rx="2" />
      <path d="M19 6v13.500a1.5 1.5 0 0 1-1.5 1.500H8" />
    </>
  ),
  cards: (
    <>
      <rect x="9.5" y="4.5" width="10" height="14.5" rx="2" transform="rotate(12 14.5 12)" />
      <path d="M8.8 4.6 5 5.600a2 2 0 0 0-1.4 2.500l2.8 10.400a2 2 0 0 0 2 1.5" />
    </>
  ),
  shield: <path d="m12 3 7.5 2.500v6c0 4.8-3 8-7.5 9.5-4.5-1.5-7.5-4.7-7.5-9.500v-6z" />,
  box: (
    <path d="M4 9.500v9A1.5 1.5 0 0 0 5.5 20h13a1.5 1.5 0 0 0 1.5-1.500v-9M4 9.500h16M4 9.5 1.5 6 9 4l3 5.500L15 4l7.5 2L20 9.5" />
  ),
  loop: <path d="M4 11a8 8 0 0 1 14-4.500L20 9M20 4v5h-5M20 13a8 8 0 0 1-14 4.500L4 15M4 20v-5h5" />,
  sparkle: (
    <path d="M10 5.500c.8 4.7 1.8 5.7 6.5 6.5-4.7.8-5.7 1.8-6.5 6.5-.8-4.7-1.8-5.7-6.5-6.5 4.7-.8 5.7-1.8 6.5-6.500zM18.5 3v4M16.5 5h4" />
  ),
  flask: (
    <path d="M9 3h6M10 3v6.500L4.5 18.500A1.7 1.7 0 0 0 6 21h12a1.7 1.7 0 0 0 1.5-2.500L14 9.500V3M7.5 15h9" />
  ),
  help: (
    <>
      <circle cx="12" cy="12" r="9" />
      <path d="M9.3 9.500a2.8 2.8 0 1 1 4.2 2.500c-1 .6-1.5 1.1-1.5 2M12 17v.1" />
    </>
  ),
  compass: (
    <>
      <circle cx="12" cy="12" r="9" />
      <path d="m15.5 8.5-2 5-5 2 2-5z" />
    </>
  ),
  bookmark: <path d="M6.5 3.500h11V21L12 16.5 6.5 21z" />,
} satisfies Record<string, ReactNode>;

/**
 * The name is optional because a fact in a rulebook may come without an icon. The size sets both
 * width and height, so the icon stays square.
 */
export function RulesIcon({ name, size = 18 }: { name?: string; size?: number }) {
  // A name without a drawing gets the bookmark: "box" draws the box, while a missing name ends at
  // the fallback. The bookmark entry must therefore stay in the table. Because the table uses
  // `satisfies`, its keys remain known to TypeScript, and removing the bookmark would fail to
  // compile here.
  const drawing = ownValue(RULES_ICON_GLYPHS, name) ?? RULES_ICON_GLYPHS.bookmark;
  return (
    <LineIcon width={size} height={size} strokeWidth={1.8}>
      {drawing}
    </LineIcon>
  );
}
