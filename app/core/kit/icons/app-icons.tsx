import type { ReactNode } from 'react';
import { ICON_SHAPES } from '#modules/kit/pieces/icon-shapes';

type Icons = Readonly<Record<keyof typeof ICON_SHAPES, ReactNode>>;

/** Data and screens choose these by name. */
export const APP_ICONS = Object.fromEntries(
  Object.entries(ICON_SHAPES).map(([name, shapes]) => [
    name,
    // biome-ignore lint/security/noDangerouslySetInnerHtml: the drawings are the kit's own.
    <g key={name} dangerouslySetInnerHTML={{ __html: shapes.toString() }} />,
  ]),
) as Icons;
