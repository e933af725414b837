/*
 * Holds the line drawings used on the settings page and renders one of them by name. The names are
 * derived from the table of drawings, so the table is the one place to add an icon. `SettingsIcon`
 * wraps the chosen shapes in `LineIcon` with the common size and stroke, which are exported for
 * other icons that should match.
 */
import type { ReactNode, SVGProps } from 'react';
import { IconDot, LineIcon } from '../../core/kit/icons/line-icon';

/** Common attributes of the icons on this page. */
export const NAV_ICON_PROPS: SVGProps<SVGSVGElement> = { width: 15, height: 15, strokeWidth: 1.8 };

/**
 * Entries contain only the inner shapes, in the coordinates of the `LineIcon` around them. Icons
 * of several shapes need a fragment, because each entry is a single node. The elements are created
 * once, when the module loads, and are reused in every render. `satisfies` checks that the values
 * can be rendered but keeps the exact keys, which a plain `Record<string, ReactNode>` annotation
 * would widen to any string.
 */
const SettingsIcons = {
  display: (
    <>
      <rect x="3" y="4" width="18" height="13" rx="2" />
      <path d="M8 21h8M12 17v4" />
    </>
  ),
  appearance: (
    <>
      <circle cx="12" cy="12" r="9" />
      <path d="M12 3a9 9 0 0 1 0 18z" fill="currentColor" />
    </>
  ),
  microphone: (
    <>
      <rect x="9" y="2" width="6" height="12" rx="3" />
      <path d="M5 11a7 7 0 0 0 14 0M12 18v4M8 22h8" />
    </>
  ),
  speaker: <path d="M4 9v6h4l5 4V5L8 9zM16.5 9a4 4 0 0 1 0 6" />,
  speakerLoud: <path d="M4 9v6h4l5 4V5L8 9zM16.5 9a4 4 0 0 1 0 6M19.5 6a8.5 8.5 0 0 1 0 12" />,
  videoCamera: (
    <>
      <rect x="2" y="6" width="13" height="12" rx="2" />
      <path d="m15 11 7-4v10l-7-4z" />
    </>
  ),
  film: (
    <>
      <rect x="3" y="4" width="18" height="16" rx="2" />
      <path d="M7 4v16M17 4v16M3 9h4M3 15h4M17 9h4M17 15h4" />
    </>
  ),
  sliders: (
    <>
      <path d="M3 6h9M16 6h5M3 12h3M10 12h11M3 18h11M18 18h3" />
      <circle cx="14" cy="6" r="2" />
      <circle cx="8" cy="12" r="2" />
      <circle cx="16" cy="18" r="2" />
    </>
  ),
  shield: <path d="M12 3l8 3v6c0 5-3.5 8-8 9.5C7.5 20 4 17 4 12V6z" />,
  user: (
    <>
      <circle cx="12" cy="8" r="4" />
      <path d="M4 21a8 8 0 0 1 16 0" />
    </>
  ),
  help: (
    <>
      <circle cx="12" cy="12" r="9" />
      <path d="M9.5 9.5a2.5 2.5 0 1 1 3.5 2.3c-.7.4-1 .9-1 1.7" />
      <IconDot x={12} y={16.8} r={1} />
    </>
  ),
  broadcast: (
    <>
      <IconDot x={12} y={12} r={2} />
      <path d="M8 8a6 6 0 0 0 0 8M16 8a6 6 0 0 1 0 8M5 5a10 10 0 0 0 0 14M19 5a10 10 0 0 1 0 14" />
    </>
  ),
  layers: <path d="m12 3 9 5-9 5-9-5zM3 12.5l9 5 9-5M3 17l9 5 9-5" />,
  refresh: <path d="M20 11a8 8 0 1 0-2.3 6.7M20 4v7h-7" />,
  wrench: (
    <path d="M14.5 6.5a4.5 4.5 0 0 1 5.8-4.3L17.5 5l1.5 1.5L21.8 3.7A4.5 4.5 0 0 1 16 9.5L6.5 19a2.1 2.1 0 0 1-3-3z" />
  ),
  grid: <path d="M4 4h6v6H4zM14 4h6v6h-6zM4 14h6v6H4zM14 14h6v6h-6z" />,
  eye: (
    <>
      <path d="M2 12s3.5-7 10-7 10 7 10 7-3.5 7-10 7S2 12 2 12z" />
      <circle cx="12" cy="12" r="3" />
    </>
  ),
  list: (
    <>
      <path d="M9 6h12M9 12h12M9 18h12" />
      <IconDot x={4} y={6} r={1.2} />
      <IconDot x={4} y={12} r={1.2} />
      <IconDot x={4} y={18} r={1.2} />
    </>
  ),
  tag: (
    <>
      <path d="M3 3h9l9 9-9 9-9-9z" />
      <IconDot x={8} y={8} r={1.4} />
    </>
  ),
  bolt: <path d="M13 2 4 14h7l-1 8 10-12h-7z" />,
  info: (
    <>
      <circle cx="12" cy="12" r="9" />
      <path d="M12 11v6" />
      <IconDot x={12} y={7.5} r={1} />
    </>
  ),
  chevron: <path d="m9 5 7 7-7 7" />,
} as const satisfies Record<string, ReactNode>;

/**
 * A misspelled icon name fails to compile, and removing an entry shows up at each typed use of its
 * name.
 */
export type SettingsIconName = keyof typeof SettingsIcons;

export function SettingsIcon({ name }: { name: SettingsIconName }) {
  // Spread after the common attributes, so it wins over them: the chevron is 14 by 14 instead of
  // 15 by 15 and keeps the stroke width of 1.8. For other names the empty object changes nothing.
  const size = name === 'chevron' ? { width: 14, height: 14 } : {};
  return (
    <LineIcon {...NAV_ICON_PROPS} {...size}>
      {SettingsIcons[name]}
    </LineIcon>
  );
}
