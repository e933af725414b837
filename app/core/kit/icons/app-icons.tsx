import type { ReactNode } from 'react';
import { ICON_SHAPES } from '#modules/kit/pieces/icon-shapes';

type Icons = Readonly<Record<keyof typeof ICON_SHAPES, ReactNode>>;

/** Icons by name, for data and screens that refer to them. */
export const APP_ICONS = Object.fromEntries(
  Object.entries(ICON_SHAPES).map(([name, shapes]) => [
    name,
    // biome-ignore lint/security/noDangerouslySetInnerHtml: the markup is part of the kit.
    <g key={name} dangerouslySetInnerHTML={{ __html: shapes.toString() }} />,
  ]),
) as Icons;
